#include "hud/Damage.h"

#include "enemies/Enemy.h"
#include "foundation/Tool.h"
#include "hud/OverFighter.h"

static const Registered<Damage> registeredDamage;

/// For its time; nothing at all for 0.
bool Damage::Show(int num) {
    object().setActive(num > 0);
    if (num <= 0) return false;
    spNum.Show(imgNum, num);
    stopSequences();
    Tool::SetCoroutine(
        *this, [this] { object().hide(); }, showTime, true);
    return true;
}

void Damage::SetEnemyNum(Enemy& enemy, int num) {
    constexpr float Tallest = 2, Small = 1.2F, OverSmall = 2.4F;
    if (!Show(num)) return;
    const float height = std::min(enemy.characterControllerHeight, Tallest);
    if (!PlaceOver(object(), enemy.object().position() + Up * (height > Small ? 2 * height : OverSmall)))
        object().hide();
}

void Damage::SetNum(int num) { Show(num); }
