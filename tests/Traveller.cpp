#include "Traveller.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"
#include "engine/input/Input.h"
#include "foundation/ConfigData.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "progress/DataManager.h"
#include "progress/Payment.h"
#include "screens/heroes/PanelLantaixiaUpdate.h"
#include "screens/title_chapters/PanelSelectChapter_New.h"
#include "stage/PanelTutorial.h"

namespace {

constexpr int Thumb = 5;
constexpr double TapTime = 0.08, LookTime = 0.4; // seconds his finger is down, and that he looks at what came of it

/// The way on from each page; those that lie over others stand first.
struct Way {
    EnumUIType page;
    const char* control;
};
constexpr Way Ways[] = {
    {EnumUIType::PanelUserPolicy, "Accept"},       {EnumUIType::PanelLoginVideo, "btnCancel"},
    {EnumUIType::PanelSevenLogin, "btnRecieve"},   {EnumUIType::PanelGetNew, "Sure"},
    {EnumUIType::PanelSuccess_New, "btnContinue"}, {EnumUIType::PanelFailure_New, "btnContinue"},
    {EnumUIType::PanelChapterGoal_New, "Anyway"},  {EnumUIType::PanelChapterGoal_New, "Start"},
    {EnumUIType::PanelMain, "getRewards"},         {EnumUIType::PanelMain, "btnStart"},
};

Vec2 middle(const SceneObject& object) {
    const Rect& rect = *object.rect();
    return world().interface->toScreen(object.toWorld(Vec3(rect.corner() + rect.size() / 2.0F, 0)));
}

Ref<SceneObject> seen(const Ref<SceneObject>& page, const char* control) {
    SceneObject* const found = page ? detail::findBelow(*page, control) : nullptr;
    return found && found->isActive() ? Ref<SceneObject>(*found) : nullptr;
}

/// The next level can be paid.
bool canGrow() {
    const Hero_Data& row = DataManager::Instance->HeroRow(DataManager::Instance->curPlayerI);
    return row.level < row.levelLimit && row.costCrystal == 0 && Payment::Has(JinBi, row.costCoin);
}

} // namespace

void Traveller::play() {
    const Ref<GamePanel> hud = UIManager::mInstance().panelGame;
    if (hud && hud->object().isActive()) return fight_.play();
    fight_.letGo();

    const double now = world().clock.realTime();
    if (now < next_) return;
    if (isDown_) {
        world().input->lift(Thumb);
        isDown_ = false;
        next_ = now + LookTime;
        return;
    }
    const Ref<PanelTutorial> lesson = UIManager::mInstance().GetUI<PanelTutorial>(EnumUIType::PanelTutorial);
    if (lesson && lesson->isTeaching)
        tap(world().interface->toScreen(lesson->handParentRTF->position()));
    else if (const Ref<SceneObject> way = wayOn())
        tap(middle(*way));
}

Ref<SceneObject> Traveller::wayOn() const {
    const UIManager& panels = UIManager::mInstance();
    for (const Way& way : Ways)
        if (const Ref<SceneObject> control = seen(panels.GetUIObject(way.page), way.control)) return control;

    if (const Ref<PanelSelectChapter_New> map =
            panels.GetUI<PanelSelectChapter_New>(EnumUIType::PanelSelectChapter_New)) {
        for (const Ref<ChapterItem_New>& stage : map->ListPages.at(map->currentPage)->listChapter)
            if (stage->obj_Select->isActive()) return stage->object();
        return nullptr;
    }
    const Ref<SceneObject> heroes = panels.GetUIObject(EnumUIType::PanelSelectLantaixia);
    if (!heroes) return nullptr;
    const bool isGrowing = heroes->inChildren<PanelLantaixiaUpdate>() != nullptr;
    return seen(heroes, canGrow() ? "btnLevelUp" : isGrowing ? "btnBack" : "btnStart");
}

void Traveller::tap(Vec2 point) {
    world().input->touch(Thumb, point);
    isDown_ = true;
    next_ = world().clock.realTime() + TapTime;
}
