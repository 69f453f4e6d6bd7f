#include "StageEntry.h"

#include "engine/World.h"
#include "engine/content/Resources.h"
#include "progress/DataManager.h"
#include "screens/title_chapters/PanelSelectChapter_New.h"
#include "stage/GameManager.h"
#include "stage/LevelManger.h"

#include <algorithm>
#include <array>

#include <fmt/core.h>

static constexpr std::array<const char*, Fields> FieldScenes{
    "Troops",
    "Shooters",
    "Mechanisms",
    "Ride",
    "Practice/IceDragon",
    "Practice/JiWoJiBoss",
    "Practice/LandCloseEnemyBoss",
    "Practice/MoJiaEn",
    "Practice/NuoKanWei",
    "Practice/PoWoQiBoss",
    "Practice/SaKunLong",
    "Practice/SpeicalMoJiaEn_New",
    "Practice/WoFuKan",
};

void run(double seconds) {
    constexpr double Frame = 1.0 / 60;
    for (double time = 0; time < seconds; time += Frame) world().step(Frame);
}

bool isBoss(int stage) { return stage >= DataManager::IndexBossLevelData && stage < DataManager::IndexGoldLevelData; }
bool isGold(int stage) { return stage >= DataManager::IndexGoldLevelData && !isField(stage); }
bool isField(int stage) { return stage >= FirstField; }
bool isHard(int stage) { return stage >= DataManager::StarHardLevel && stage < DataManager::IndexBossLevelData; }

std::string stageName(int stage) {
    if (isField(stage)) return FieldScenes.at(stage - FirstField);
    if (isGold(stage)) return "gold";
    if (isBoss(stage)) return fmt::format("boss_{}", stage - DataManager::IndexBossLevelData + 1);
    if (isHard(stage)) return "hard_" + stageName(stage - DataManager::StarHardLevel);
    return fmt::format("{}_{}", stage / 5 + 1, stage % 5 + 1);
}

int reachedWith(int stage) {
    const auto& menu = *world().resources->object("UI/PanelSelectChapter_New")->get<PanelSelectChapter_New>();
    const int boss = std::min((stage - DataManager::IndexBossLevelData + 1) * 5, DataManager::ChapterMaxNum - 1);
    return isGold(stage) ? menu.unlockGoldLevel + 1 : isBoss(stage) ? boss : stage % DataManager::StarHardLevel;
}

void comeTo(int stage, int hero, int power, bool hasLessons) {
    const int normal = reachedWith(stage);
    DataManager& data = *DataManager::Instance;
    data.savePassChapterI = hasLessons ? normal - 1 : std::max(normal - 1, 2); // from 2 on heroes can die
    data.isNoDead = false;
    data.isPassStartCG = true; // as the title leaves it
    data.curPlayerI = hero;
    data.curPlayerArray = {hero, -1};
    data._savePets[0].isHave = data._savePets[1].isHave = normal > 4;
    data.curPetI = normal > 4 ? 0 : -1;
    SavePlayer& record = data._savePlayers.at(hero);
    record.isHave = true;
    // He grows evenly: two levels, after four of them a star, and after six a better weapon. The last one is another.
    constexpr int TopLevel = 20, TopStar = 6, TopWeapon = 3, LastWeapon = 2, TopRelic = 10;
    const LevelInfor& infor = LevelManger::Instance->levelInfors.at(normal);
    const int wanted = (isHard(stage) ? infor.RecommendHardPower : infor.RecommendPower) * power / 100;
    for (int step = 0; step < TopLevel * 2; ++step) {
        record.level = std::min(1 + step / 2, TopLevel);
        record.stageI = std::min(1 + step / 8, TopStar);
        for (int i = 0; i < SavePlayer::Skills; ++i) record.saveSkills[i].skillLevel = 1 + step / 4;
        data._savePets[0].petLevel = record.level;
        const int grade = 1 + step / 12;
        record.weaponI = grade > TopWeapon ? LastWeapon : 0;
        WeaponProperty& weapon = record.saveWeapons[record.weaponI];
        weapon.isHave = true;
        weapon.weaponLevel = std::min(1 + (step + 1) / 2, TopLevel);
        weapon.weaponStageI = grade > TopWeapon ? 1 : grade;
        data.GetPower();
        if (data.fighterPower.at(hero) >= wanted) break;
    }
    // Grown up, he owes the rest to relics: the last hard stages ask for that.
    data._saveHallows = {};
    data.GetPower();
    for (int level = 1; level <= TopRelic && data.fighterPower.at(hero) < wanted; ++level) {
        data._saveHallows.fill({level, true});
        data.GetPower();
    }
}

bool begins(double frame) {
    constexpr double Patience = 30;
    bool hasLeft = false; // the stage before, should it still run
    for (double entering = 0; entering < Patience; entering += frame) {
        const bool isRunning = GameManager::Instance->gamestate == GameState::GameRun;
        if (hasLeft && isRunning) return true;
        hasLeft |= !isRunning;
        world().step(frame);
    }
    return false;
}
