#include "engine/World.h"
#include "engine/animation/Animator.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

namespace {

/// Does what most fighters do each frame: watches the clip, the state's name and a parameter.
class Prowler : public StateBehaviour {
public:
    int rounds = 0;

    void onFrame(Animator& animator, const StateInfo& state) override {
        if (!state.is("Attack", rounds % 3) && state.time < 1) return;
        animator.speed = 1.5F;
        if (state.time < 1) return;
        ++rounds;
        animator.set("StateI", static_cast<float>(rounds % 2));
    }
};

const RegisteredBehaviour<Prowler> registeredProwler;

const char* const Graph = R"({
    "parameters": { "StateI": 0, "Forward": 0 },
    "ease": 0.1,
    "states": {
        "Move": { "clip": "Walk", "loop": true, "behaviour": "Prowler", "when": { "StateI": 0 } },
        "Attack1": { "clip": "Walk", "behaviour": "Prowler", "when": { "StateI": 1 } },
        "Hurt": { "when": { "StateI": 6 } }, "Down": { "when": { "StateI": 14 } }, "Dead": { "when": { "StateI": 5 } }
    },
    "clips": { "Walk": { "parts": {
        "Part0": { "turn": { "0": [30, 0, 0], "0.4": [-30, 0, 0], "0.8": [30, 0, 0] } },
        "Part1": { "turn": { "0": [-30, 0, 0], "0.4": [30, 0, 0], "0.8": [-30, 0, 0] } },
        "Part2": { "turn": { "0": [30, 0, 0], "0.4": [-30, 0, 0], "0.8": [30, 0, 0] } },
        "Part3": { "turn": { "0": [-30, 0, 0], "0.4": [30, 0, 0], "0.8": [-30, 0, 0] } },
        "Part4": { "move": { "0": [0, 0, 0], "0.2": [0, 0.1, 0], "0.8": [0, 0, 0] } } } } } })";

void stepAnimators(benchmark::State& state) {
    World world;
    const auto graph = AnimatorGraph::read("fighter", Json::parse(Graph));
    for (int i = 0; i < state.range(0); ++i) {
        SceneObject& body = SceneObject::create("body");
        for (int part = 0; part < 5; ++part) SceneObject::create("Part" + std::to_string(part), &body);
        body.add<Animator>().setGraph(graph);
    }
    for (auto _ : state) world.step(1.0 / 60);
}
BENCHMARK(stepAnimators)->Arg(40)->Arg(160)->Unit(benchmark::kMicrosecond);

} // namespace
