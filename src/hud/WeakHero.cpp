#include "hud/WeakHero.h"

#include "combat/Player.h"

static const Registered<WeakHero> registeredWeakHero;

void WeakHero::onFrame() {
    const Ref<Player> hero = Player::Instance;
    const float left = hero && hero->IsAlive() ? hero->LifeShare() : 1;
    Rest->fillAmount = left;
    Rest->object().setActive(left < weak);
    Beat->setActive(left < weak);
}
