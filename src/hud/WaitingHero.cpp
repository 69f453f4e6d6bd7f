#include "hud/WaitingHero.h"

#include "combat/Player.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "stage/GameSceneManager.h"

static const Registered<WaitingHero> registeredWaitingHero;

void WaitingHero::onFrame() {
    const Ref<Player> hero = Player::Instance;
    if (!hero || !GameSceneManager::Instance) return; // the stage is being left
    const Ref<Player> other = GameSceneManager::OtherHero();
    Life->fillAmount = other ? other->LifeShare() : 1; // who has never come is fresh
    const float left = hero->LifeShare();
    const bool isReady = UIManager::mInstance().panelGame->changeCd <= 0 && GamePanel::CanSwitch();
    Call->setActive(isReady && hero->IsAlive() && left < weak && Life->fillAmount > left);
}
