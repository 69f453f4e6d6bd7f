#include "engine/World.h"

#include <benchmark/benchmark.h>

namespace {

struct Worker : Component {
    int steps = 0;
    void onFrame() override { ++steps; }
};

/// What it costs a frame with 1,500 components that one object gets another place in the tree.
void moveInTree(benchmark::State& state) {
    World world;
    SceneObject& crowd = SceneObject::create("crowd");
    SceneObject& deeper = SceneObject::create("deeper", &crowd);
    for (int i = 0; i < 1500; ++i) SceneObject::create("worker", &crowd).add<Worker>();
    SceneObject& moved = SceneObject::create("moved");
    moved.add<Worker>();
    for (auto _ : state) {
        moved.setParent(moved.parent() == &crowd ? &deeper : &crowd);
        world.step(1.0 / 60);
    }
}
BENCHMARK(moveInTree)->Unit(benchmark::kMicrosecond);

} // namespace
