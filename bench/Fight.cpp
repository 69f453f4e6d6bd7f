#include "engine/World.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"
#include "engine/physics/Physics.h"
#include "foundation/CopyRing.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

namespace {

constexpr auto Ground = Layers::mask("ground", "board", "Bridge");

/// Walks to and fro, falls, and feels for the ground and for walls as the figures of a fight do.
class Fighter : public Component {
public:
    Ref<Mover> mover;
    float speed = 3;

    void onFrame() override {
        const auto time = frameStep();
        const Vec3 before = object().position();
        mover->move({0, mover->isGrounded() ? 0 : -5 * time, speed * time});
        const Vec3 feet = object().position();
        if (std::abs(feet.z - before.z) < 0.01F) speed = -speed;

        Physics& physics = *world().physics;
        for (const float along : {0.0F, 0.3F, -0.3F})
            benchmark::DoNotOptimize(physics.ray(feet + Vec3(0, 0, along), -Up, 0.15F, Ground));
        benchmark::DoNotOptimize(physics.ray(feet, -Up, 0.5F, Ground));
        benchmark::DoNotOptimize(physics.ray(feet + Vec3(0, 0.3F, 0), Forward, 0.5F, Ground));
        benchmark::DoNotOptimize(physics.ray(feet + Vec3(0, 0.3F, 0), -Forward, 0.5F, Ground));
    }
};

/// One of the many small scripts on everything in a stage.
class Script : public Component {
public:
    float seconds = 0;

    void onFrame() override { seconds += frameStep(); }
};

/// Watches its clip, as the states of fighters do.
class Watcher : public StateBehaviour {
public:
    void onFrame(Animator& animator, const StateInfo& state) override {
        if (state.time >= 1) animator.set("StateI", state.is("Move") ? 1 : 0);
    }
};
const RegisteredBehaviour<Watcher> registeredWatcher;

const char* const Graph = R"({
    "parameters": { "StateI": 0 },
    "states": { "Move": { "clip": "Walk", "behaviour": "Watcher", "when": { "StateI": 0 } },
                "Attack": { "clip": "Walk", "behaviour": "Watcher", "when": { "StateI": 1 } } },
    "clips": { "Walk": { "parts": { "Part0": { "turn": { "0": [30, 0, 0], "0.4": [-30, 0, 0], "0.8": [30, 0, 0] } },
                                    "Part1": { "turn": { "0": [-30, 0, 0], "0.4": [30, 0, 0], "0.8": [-30, 0, 0] } } } } } })";

SceneObject& place(std::string_view layer, Vec3 at) {
    SceneObject& object = SceneObject::create("thing");
    object.setLayer(Layers::number(layer));
    object.setPosition(at);
    return object;
}

/// A frame with one physics step. Each part of the stage has 40 fighters (a mover, 6 rays, an animator with its
/// behaviours, 5 parts of the body), 20 trigger volumes, 200 solids and scenery: 600 objects with 1,500 components.
void fight(benchmark::State& state) {
    World world;
    const auto graph = AnimatorGraph::read("fighter", Json::parse(Graph));
    for (int part = 0; part < state.range(0); ++part) {
        const float start = static_cast<float>(part) * 100;
        for (int i = 0; i < 200; ++i) {
            const float z = start + static_cast<float>(i) / 2;
            const float height = i % 2 ? 0.5F : i % 20 ? 0 : 1;
            place("ground", {i % 2 ? 4 : 0, height - 0.5F, z}).add<Collider>().setBox({4, 1, 1.01F});
        }
        for (int i = 0; i < 20; ++i) {
            Collider& zone = place("Triggle", {0, 1, start + static_cast<float>(i) * 5}).add<Collider>();
            zone.setBox({4, 2, 2});
            zone.setTrigger(true);
        }
        for (int i = 0; i < 40; ++i) {
            SceneObject& object = place(i ? "Enemy" : "player", {0, 1.5F, start + 1 + static_cast<float>(i) * 2.5F});
            for (int limb = 0; limb < 5; ++limb) SceneObject::create("Part" + std::to_string(limb), &object);
            Fighter& fighter = object.add<Fighter>();
            fighter.mover = object.add<Mover>();
            fighter.mover->setCapsule(0.3F, 1.8F, {0, 0.9F, 0});
            object.add<Animator>().setGraph(graph);
        }
        for (int i = 0; i < 140; ++i) place("Default", {8, 0, start + static_cast<float>(i)});
    }
    const auto addScripts = [](auto& self, SceneObject& object) -> void {
        object.add<Script>();
        object.add<Script>();
        for (SceneObject* child : object.children()) self(self, *child);
    };
    for (SceneObject* top : std::vector(world.objects.roots())) addScripts(addScripts, *top);
    for (int i = 0; i < 100; ++i) world.step(Clock::PhysicsStep);
    for (auto _ : state) world.step(Clock::PhysicsStep);
}
BENCHMARK(fight)->Arg(1)->Arg(4)->Unit(benchmark::kMicrosecond);

/// Takes an effect of five objects from a warm pool and gives it back.
void spawnFromPool(benchmark::State& state) {
    World world;
    SceneObject& effect = SceneObject::create("effect");
    for (int i = 0; i < 4; ++i) SceneObject::create("part", &effect).add<Script>();
    CopyRing ring;
    for (auto _ : state) {
        SceneObject& copy = ring.take([&](std::size_t) -> SceneObject& { return effect.copyHidden(); });
        copy.setPose({0, 1, 2}, NoRotation);
        copy.show();
        copy.hide();
    }
}
BENCHMARK(spawnFromPool)->Unit(benchmark::kMicrosecond);

} // namespace
