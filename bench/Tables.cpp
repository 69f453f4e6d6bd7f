#include "engine/World.h"
#include "foundation/ConfigData.h"

#include <benchmark/benchmark.h>

/// All static tables, as the first frame loads them: it must stay under 50 ms.
static void loadTables(benchmark::State& state) {
    World world;
    for (auto _ : state) SceneObject::create("tables").add<ConfigData>();
}
BENCHMARK(loadTables)->Unit(benchmark::kMillisecond);
