#include "hud/WaitingHero.h"

#include "combat/Player.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "stage/GameSceneManager.h"

#include <algorithm>

static const Registered<WaitingHero> registeredWaitingHero;

/// Who has just been made has no life yet, and will be whole.
static float shareOf(const Player& hero) { return hero.HP > 0 ? std::clamp(hero.curHp / hero.HP, 0.0F, 1.0F) : 1; }

void WaitingHero::onFrame() {
    const Ref<Player> hero = Player::Instance;
    if (!hero || !GameSceneManager::Instance) return; // the stage is being left
    const Ref<Player> other = GameSceneManager::OtherHero();
    Life->fillAmount = other ? shareOf(*other) : 1; // who has never come is fresh
    const float left = shareOf(*hero);
    const bool isReady = UIManager::mInstance().panelGame->changeCd <= 0 && hero->isCanChangePlayer();
    Call->setActive(isReady && hero->IsAlive() && left < weak && Life->fillAmount > left);
}
