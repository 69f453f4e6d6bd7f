#include "hud/TouchPad.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "engine/input/Input.h"
#include "progress/DataManager.h"
#include "stage/LevelManger.h"

void TouchPad::onPointerDown(PointerEvent& event) {
    if (DataManager::Instance->savePassChapterI <= 0) DataManager::Instance->SetEndTeach();
    finger = event.finger;
}

const Finger* TouchPad::Held() {
    const Finger* held = finger ? world().input->finger(*finger) : nullptr;
    if (finger && !held) LetGo(); // lifted while the pad was hidden
    return held;
}

void TouchPad::Steer(int direction) {
    const Ref<Player> hero = Player::Instance;
    if (!hero) return;
    if (LevelManger::Instance->curGameMode == GameMode::FlyShoot) {
        hero->SetRaceModeDir(direction == 0, false, direction > 0);
    } else if (direction != 0) {
        hero->SetMove(static_cast<float>(direction));
        hero->SetMoveControlDir(direction > 0, direction < 0);
    } else if (!world().input->isHeld(Key::D) && !world().input->isHeld(Key::A)) {
        hero->stopMoving();
    }
}
