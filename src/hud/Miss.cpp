#include "hud/Miss.h"

#include "combat/Player.h"
#include "enemies/Enemy.h"
#include "foundation/Tool.h"
#include "hud/OverFighter.h"

static const Registered<Miss> registeredMiss;

void Miss::Show(const Ref<SceneObject>& word, const RoleBase& over) {
    constexpr float AboveHead = 0.3F;
    const bool isSeen =
        PlaceOver(object(), over.object().position() + Up * (over.characterControllerHeight + AboveHead));
    if (isSeen)
        for (const Ref<SceneObject>& one : {imgPlayerMiss, imgEnemyMiss, imgDefense, imgRolling})
            one->setActive(one == word);
    stopSequences();
    Tool::SetCoroutine(
        *this, [this] { object().hide(); }, showTime, !isSeen);
}

void Miss::SetInit() { Show(imgPlayerMiss, *Player::Instance); }
void Miss::SetInit(bool) { Show(imgRolling, *Player::Instance); }
void Miss::SetInit(Enemy& enemy, int kind) { Show(kind == 0 ? imgEnemyMiss : imgDefense, enemy); }
