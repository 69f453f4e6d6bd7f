#include "engine/World.h"
#include "engine/content/Resources.h"
#include "progress/DataManager.h"
#include "progress/LItemManager.h"
#include "progress/Payment.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace {

/// A world whose progress is stored in a file, as the player's is.
struct StoredProgress {
    std::filesystem::path file = std::filesystem::temp_directory_path() / "bench-preferences.db";
    World world{{.preferences = (std::filesystem::remove(file), file)}};
    DataManager& data = [&]() -> DataManager& {
        LItemManager::Instance().LoadConfig();
        return *world.resources->object("Start/DataManager")->copy({}).get<DataManager>();
    }();
    ~StoredProgress() { std::filesystem::remove(file); }
};

/// The whole record with nearly every value changed, written at the frame's end: it must stay under 2 ms.
void saveWholeRecord(benchmark::State& state) {
    StoredProgress player;
    player.world.step(0.02);
    for (auto _ : state) {
        for (SavePlayer& hero : player.data._savePlayers) {
            ++hero.level;
            ++hero.stageI;
            ++hero.petI;
            ++hero.weaponI;
            for (WeaponProperty& one : hero.saveWeapons) {
                ++one.weaponLevel;
                ++one.weaponStageI;
                ++one.weaponStars;
                ++one.weaponSolt;
            }
            for (SkillProperty& one : hero.saveSkills) ++one.skillLevel;
        }
        for (PetProperty& one : player.data._savePets) {
            ++one.petLevel;
            ++one.petStageI;
        }
        for (int& stars : player.data.chapterStars) ++stars;
        for (int& stars : player.data.chapterHardStars) ++stars;
        player.data.SetSaveData();
        player.world.step(0.02);
    }
}
BENCHMARK(saveWholeRecord)->Unit(benchmark::kMillisecond);

/// A coin picked up in a stage stores one number.
void pickUpCoin(benchmark::State& state) {
    StoredProgress player;
    player.world.step(0.02);
    for (auto _ : state) {
        Payment::AddItem(JinBi, 1);
        player.world.step(0.02);
    }
}
BENCHMARK(pickUpCoin)->Unit(benchmark::kMillisecond);

} // namespace
