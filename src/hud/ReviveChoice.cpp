#include "hud/ReviveChoice.h"

#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "progress/DataManager.h"
#include "progress/Price.h"

static const Registered<ReviveChoice> registeredReviveChoice;

static constexpr int RevivePrice = 100; ///< diamonds, times `reviveTime`

void ReviveChoice::Choose() {
    const Ref<GamePanel> fight = UIManager::mInstance().panelGame;
    if (!fight) return;
    const DataManager& data = *DataManager::Instance;
    const bool isPaid = fight->isCanSetDeadTeach || CanPay({{ZuanShi, fight->reviveTime * RevivePrice}});
    const bool hasFilm =
        film->isSwitchedOn() && data.curReviveNum == 0 && data.curReviveVideoCnt < data.reviveVideoCntConfig;
    const bool isFilmBest = hasFilm && !isPaid;
    bestFilm->setActive(isFilmBest);
    bestRevive->setActive(!isFilmBest);
    constexpr Color OnGold{0.29F, 0.15F, 0}, OnBlue{1, 1, 1};
    textRevive->color = isFilmBest ? OnBlue : OnGold;
}
