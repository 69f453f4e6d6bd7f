#include "engine/physics/Physics.h"
#include "engine/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"

#include <benchmark/benchmark.h>

namespace {

constexpr auto Ground = Layers::mask("ground", "board", "Bridge");

/// Walks to and fro, falls, and feels for the ground and for walls as the figures of a fight do.
class Fighter : public Component {
public:
    Ref<Mover> mover;
    float speed = 3;

    void onFrame() override {
        const auto time = static_cast<float>(frameTime());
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

SceneObject& place(std::string_view layer, Vec3 at) {
    SceneObject& object = SceneObject::create("thing");
    object.setLayer(Layers::number(layer));
    object.setPosition(at);
    return object;
}

/// A frame with one physics step: for each part of the stage 40 movers with 6 rays each, 20 trigger volumes and 200
/// solid colliders.
void Fight(benchmark::State& state) {
    World world;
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
            Fighter& fighter = object.add<Fighter>();
            fighter.mover = object.add<Mover>();
            fighter.mover->setCapsule(0.3F, 1.8F, {0, 0.9F, 0});
        }
    }
    for (int i = 0; i < 100; ++i) world.step(Clock::PhysicsStep);
    for (auto _ : state) world.step(Clock::PhysicsStep);
}
BENCHMARK(Fight)->Arg(1)->Arg(4)->Unit(benchmark::kMicrosecond);

} // namespace
