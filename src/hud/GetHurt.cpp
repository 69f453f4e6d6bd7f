#include "hud/GetHurt.h"

#include "combat/Player.h"
#include "foundation/Tool.h"
#include "hud/OverFighter.h"

static const Registered<GetHurt> registeredGetHurt;

void GetHurt::SetImaNum(int num) {
    if (num > 0)
        spNum.Show(imgNum, num);
    else
        object().hide();
}

void GetHurt::onEnable() {
    afterReal(*this, showTime, [this] { object().hide(); });
    const Ref<Player> hero = Player::Instance;
    if (!hero) return;
    if (myAnimator) {
        myAnimator->play(hero->isLookRight ? "LeftDown" : "RightDown");
        myAnimator->evaluate(); // a hit may come after the animators have moved
    }
    PlaceOver(object(), hero->object().position() + Up * hero->characterControllerHeight);
    // Two hits at once: both numbers fall the same way, one over the other.
    constexpr float Apart = 40, Soon = 0.2F;
    begun = realTime();
    for (const Ref<GetHurt>& one : object().parent()->allInChildren<GetHurt>())
        if (one.get() != this && begun - one->begun < Soon)
            object().setLocalPosition(object().localPosition() + Up * Apart);
}
