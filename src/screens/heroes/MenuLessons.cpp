#include "screens/heroes/MenuLessons.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "foundation/TableRecords.h"
#include "foundation/Tool.h"
#include "foundation/UIManager.h"
#include "progress/DataManager.h"
#include "progress/Payment.h"
#include "screens/heroes/HeroUpgrade.h"

#include <algorithm>

namespace {

constexpr double NextLesson = 0.2; ///< seconds between two

/// `savePassChapterI` while a lesson is given.
enum LessonPass : int {
    ChoicePass = 1,
    VictoryPass = 1,
    JourneyPass = 2,
    LevelPass = 2,
    StarPass = 3,
    SkillPass = 5,
    StonePass = 9,
    WeaponStarPass = 15,
};
constexpr int TaughtLevel = 3, TaughtStars = 2, TaughtSkillLevel = 2;

bool isFirstHeroInView() { return DataManager::Instance->curPlayerI == 0; }

bool isTimeFor(LessonPass pass) { return DataManager::Instance->savePassChapterI == pass && isFirstHeroInView(); }

/// The panel that an object belongs to.
const SceneObject* pageOf(const SceneObject& object) {
    const SceneObject* page = &object;
    const Ref<SceneObject> canvas = UIManager::mInstance().mParent();
    while (page->parent() && page->parent() != canvas.get()) page = page->parent();
    return page;
}

bool isInReach(const SceneObject& control) {
    if (!control.isActive()) return false;
    Interface& interface = *world().interface;
    // A lesson moves on, and the loading page opens the view in a moment.
    const UIManager& panels = UIManager::mInstance();
    const Ref<SceneObject> lesson = panels.GetUIObject(EnumUIType::PanelTutorial);
    const Ref<SceneObject> loading = panels.GetUIObject(EnumUIType::PanelLoading);
    for (const SceneObject* one : interface.under(interface.toScreen(control.position()))) {
        const SceneObject* const page = pageOf(*one);
        if (!page->isDestroyed() && page != lesson.get() && page != loading.get()) return page == pageOf(control);
    }
    return true;
}

const SavePlayer& firstHero() { return DataManager::Instance->_savePlayers[0]; }

} // namespace

bool MenuLessons::IsLevelDue() {
    return DataManager::Instance->savePassChapterI <= LevelPass && isFirstHeroInView() &&
           firstHero().level < TaughtLevel && HeroUpgrade::IsLevelPaid();
}

bool MenuLessons::IsStarDue() {
    return isTimeFor(StarPass) && firstHero().stageI < TaughtStars && HeroUpgrade::IsStarPaid();
}

bool MenuLessons::IsSkillDue() {
    return isTimeFor(SkillPass) && firstHero().saveSkills[0].skillLevel < TaughtSkillLevel &&
           DataManager::Instance->IsSkillCanUpGrade(0, 0);
}

bool MenuLessons::IsStoneDue() {
    DataManager& data = *DataManager::Instance;
    return isTimeFor(StonePass) && data.GetWeaponStone(data.GetWeaponItemId(0, firstHero().weaponI)).empty() &&
           std::ranges::any_of(data.GetAllStone(false), [](const EnergyStone& stone) { return stone.isFor(0); });
}

bool MenuLessons::IsWeaponStarDue() {
    const DataManager& data = *DataManager::Instance;
    return isTimeFor(WeaponStarPass) && firstHero().saveWeapons.at(firstHero().weaponI).weaponStars == 0 &&
           Payment::Has(Kejishi, data.GetWeaponCostUpNumStart(data.WeaponRow(0)));
}

bool MenuLessons::IsTimeOfFirstHero() {
    const int passed = DataManager::Instance->savePassChapterI;
    return passed <= StarPass || passed == SkillPass;
}

bool MenuLessons::IsStartDue() {
    return DataManager::Instance->savePassChapterI <= LevelPass && isFirstHeroInView() && !IsLevelDue();
}

bool MenuLessons::IsOfferDue() { return DataManager::Instance->savePassChapterI >= LevelPass; }

bool MenuLessons::IsChoiceDue() { return DataManager::Instance->savePassChapterI >= ChoicePass; }
bool MenuLessons::IsJourneyDue() { return DataManager::Instance->savePassChapterI <= JourneyPass; }
bool MenuLessons::IsVictoryDue() { return DataManager::Instance->savePassChapterI <= VictoryPass; }

void MenuLessons::Begin(const TeachStep& lesson) {
    if (lesson.TeachTF && isInReach(*lesson.TeachTF)) DataManager::Instance->SetStartTeach(lesson);
}

void MenuLessons::GoOn(Component& page, const TeachStep& next, std::function<bool()> isDue) {
    DataManager::Instance->SetEndTeach();
    after(page, NextLesson, [next, isDue = std::move(isDue)] {
        if (!isDue || isDue()) Begin(next);
    });
}
