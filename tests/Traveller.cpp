#include "Traveller.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"
#include "engine/input/Input.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "progress/DataManager.h"
#include "progress/PanelTutorial.h"
#include "screens/heroes/HeroUpgrade.h"
#include "screens/title_chapters/PanelSelectChapter_New.h"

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
    {EnumUIType::PanelSuccess_New, "btnContinue"}, {EnumUIType::PanelBossResult_New, "Continue"},
    {EnumUIType::PanelFailure_New, "Leave"},       {EnumUIType::PanelChapterGoal_New, "Anyway"},
    {EnumUIType::PanelChapterGoal_New, "Start"},   {EnumUIType::PanelMain, "getRewards"},
    {EnumUIType::PanelMain, "btnStart"},
};

Vec2 middle(const SceneObject& object) {
    const Rect& rect = *object.rect();
    return world().interface->toScreen(object.toWorld(Vec3(rect.corner() + rect.size() / 2.0F, 0)));
}

Ref<SceneObject> seen(const Ref<SceneObject>& page, const char* control) {
    SceneObject* const found = page ? detail::findBelow(*page, control) : nullptr;
    return found && found->isActive() ? Ref<SceneObject>(*found) : nullptr;
}

} // namespace

void Traveller::play() {
    const Ref<GamePanel> hud = UIManager::mInstance().panelGame;
    if (hud && hud->object().isActive()) return fight_.play();
    fight_.letGo();

    const double now = world().clock.realTime();
    world().input->release(Key::Back);
    if (now < next_) return;
    if (isDown_) {
        hands_.lift(Thumb);
        isDown_ = false;
        next_ = now + LookTime;
        return;
    }
    const Ref<PanelTutorial> lesson = UIManager::mInstance().GetUI<PanelTutorial>(EnumUIType::PanelTutorial);
    if (lesson && lesson->isTeaching)
        tap(world().interface->toScreen(lesson->handParentRTF->position()));
    else if (const Ref<SceneObject> way = wayOn())
        tap(middle(*way));
    else if (UIManager::mInstance().dicOpenUIs.size() > 1)
        goBack(); // from a page that a lesson has led to
}

void Traveller::goBack() {
    constexpr double Patience = 2; // something may still be coming
    const double now = world().clock.realTime();
    if (isLost_)
        world().input->press(Key::Back);
    else
        next_ = now + Patience;
    isLost_ = !isLost_;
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
    const bool isWeaponDue = DataManager::Instance->isWeaponCanUpGrade();
    if (const Ref<SceneObject> weapons = panels.GetUIObject(EnumUIType::PanelWeapon)) {
        const Ref<SceneObject> raise = isWeaponDue ? seen(weapons, "btnLevelUp") : nullptr;
        return raise ? raise : seen(weapons, "btnClose");
    }
    const Ref<SceneObject> heroes = panels.GetUIObject(EnumUIType::PanelSelectLantaixia);
    if (!heroes) return nullptr;
    // What he can pay for: a star, a level, a better weapon.
    std::vector<const char*> wanted;
    if (hands_.isAtKeys) return world().objects.find("btnStart"); // keys don't choose what grows
    if (HeroUpgrade::IsStarPaid()) wanted = {"btnUpStar", "togTeam", "btnLevelUp"};
    if (HeroUpgrade::IsLevelPaid()) wanted.insert(wanted.end(), {"btnLevelUp", "togProseprity"});
    if (isWeaponDue) wanted.push_back("btnWeapon");
    wanted.insert(wanted.end(), {"btnStart", "btnBack"});
    for (const char* control : wanted)
        if (const Ref<SceneObject> found = world().objects.find(control)) return found;
    return nullptr;
}

void Traveller::tap(Vec2 point) {
    hands_.touch(Thumb, point);
    isDown_ = true;
    isLost_ = false;
    next_ = world().clock.realTime() + TapTime;
}
