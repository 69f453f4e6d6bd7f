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
}
