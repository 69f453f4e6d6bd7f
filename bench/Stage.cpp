#include "Steering.h"
#include "combat/Player.h"
#include "enemies/Enemy.h"
#include "enemies/EnemyCreat.h"
#include "engine/World.h"
#include "foundation/Pool.h"
#include "hud/Damage.h"
#include "progress/DataManager.h"
#include "progress/LPlayerUtils.h"
#include "stage/LevelManger.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

namespace {

constexpr double FrameTime = 1.0 / 60;

void keepAlive(RoleBase& fighter) { fighter.curHp = fighter.HP = 1e6F; }

/// The game at its title, past the loading of the start.
struct Started {
    World world;

    Started() {
        LPlayerUtils::Save("HasShowUserPolicy", 1);
        world.scenes.load("First");
        for (int i = 0; i < 200; ++i) world.step(FrameTime);
    }
    void enter(int stage) {
        LevelManger::Instance->PlayStage(stage);
        while (Player::Instance) world.step(FrameTime); // of the last stage
        while (!Player::Instance) world.step(FrameTime);
    }
};

/// The first stage, played by touches: so many enemies walk, strike and are struck, and nobody dies. Besides those of
/// the blows, so many numbers rise over them each frame.
void playStage(benchmark::State& state) {
    Started game;
    World& world = game.world;
    game.enter(0);
    LevelManger& stage = *LevelManger::Instance;
    const auto count = static_cast<std::size_t>(state.range(0));
    stage.maxEnemyCount = static_cast<int>(count);
    const Ref<EnemyCreat> room = world.objects.all<EnemyCreat>().front();
    std::vector<EnemyClass>& wave = room->EnemyWaves.front().Enemys;
    wave.resize(count, wave.front());
    for (EnemyClass& one : wave) one.NextTime = 0;

    Steering player;
    const auto play = [&] {
        player.play();
        world.step(FrameTime);
        keepAlive(*Player::Instance);
        for (const Ref<Enemy>& enemy : stage.LevelEnemys) keepAlive(*enemy);
    };
    while (stage.LevelEnemys.size() < count) play();
    for (int i = 0; i < 300; ++i) play();
    const DataManager& data = *DataManager::Instance;
    for (auto _ : state) {
        for (int i = 0; i < state.range(1); ++i)
            data.UIPool->SetSpawn(*data.damagePrefab, Vec3(0), NoRotation, nullptr, true)
                .get<Damage>()
                ->SetEnemyNum(*stage.LevelEnemys[i], 100);
        play();
    }
}
BENCHMARK(playStage)->Args({20, 0})->Args({80, 0})->Args({20, 7})->Unit(benchmark::kMicrosecond);

/// From the last stage into the next, with all frames of the loading bar. The memory in use must not grow.
void enterStage(benchmark::State& state) {
    Started game;
    game.enter(0);
    const auto used = [] { return static_cast<double>(mallinfo2().uordblks) / 1e6; };
    const double before = used();
    for (auto _ : state) game.enter(0);
    state.counters["MB"] = used();
    state.counters["grown MB"] = used() - before;
}
BENCHMARK(enterStage)->Iterations(20)->Unit(benchmark::kMillisecond);

} // namespace
