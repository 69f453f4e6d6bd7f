#include "hud/TouchPad.h"

#include "combat/Player.h"
#include "engine/Lists.h"
#include "engine/World.h"
#include "engine/input/Input.h"
#include "foundation/TimeScale.h"
#include "progress/InitSet.h"
#include "progress/Lessons.h"
#include "stage/FightLessons.h"
#include "stage/LevelManger.h"

void TouchPad::onPointerDown(PointerEvent& event) {
    if (FightLessons::AreControlsTaught()) Lessons::Instance->SetEndTeach();
    fingers.push_back(event.finger);
}

void TouchPad::onPointerUp(PointerEvent& event) {
    std::erase(fingers, event.finger);
    if (fingers.empty()) LetGo();
}

void TouchPad::onDrag(PointerEvent& event) { addOnce(fingers, event.finger); }

const Finger* TouchPad::Held() {
    if (fingers.empty()) return nullptr;
    // Some may have been lifted while the pad was hidden.
    std::erase_if(fingers, [](int one) { return !world().input->finger(one); });
    if (fingers.empty()) LetGo();
    return fingers.empty() ? nullptr : world().input->finger(fingers.back());
}

void TouchPad::Steer(int direction) {
    const Ref<Player> hero = Player::Instance;
    if (!hero || TimeScale::GetCurIsPause()) return; // or he would turn round behind the page
    if (LevelManger::Instance->curGameMode == GameMode::FlyShoot) {
        hero->SetRaceModeDir(direction == 0, false, direction > 0);
    } else if (direction != 0) {
        hero->SetMove(static_cast<float>(direction));
        hero->SetMoveControlDir(direction > 0, direction < 0);
    } else {
        const Input& keys = *world().input;
        const bool isKeyHeld = keys.isHeld(Key::D) || keys.isHeld(Key::A);
        if (!isKeyHeld || !InitSet::instance->AcceptsTestCodes()) hero->stopMoving();
    }
}
