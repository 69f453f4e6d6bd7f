#include "hud/Damage.h"

#include "enemies/Enemy.h"
#include "engine/canvas/Rect.h"
#include "foundation/Pool.h"
#include "foundation/Tool.h"
#include "hud/OverFighter.h"
#include "progress/SharedPieces.h"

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
        return object().hide();
    StandAbove();
}

/// What its digits cover.
Vec2 Damage::size() const {
    Vec2 whole(0);
    for (const Ref<Image>& digit : imgNum) {
        if (!digit->object().isSwitchedOn()) continue;
        const Vec2 one = digit->object().rect()->size();
        whole = {whole.x + one.x, std::max(whole.y, one.y)};
    }
    return whole;
}

void Damage::StandAbove() {
    constexpr float Gap = 8;   // between two, as the older one has drifted up
    constexpr float Rise = 60; // what the screen's top must leave for the leap
    const SceneObject& holder = *object().parent();
    const SceneObject& pool = SharedPieces::Instance->UIPool->object();
    const Vec3 place = object().localPosition();
    Ref<Damage> before;
    float above = 0;
    for (const Ref<Damage>& other : pool.allInChildren<Damage>()) {
        if (other.get() == this || (before && other->shown_ < before->shown_)) continue;
        const Vec2 apart = (size() + other->size()) / 2.0F + Gap;
        const Vec3 way = holder.toLocal(other->object().position()) - place;
        if (std::abs(way.x) >= apart.x || way.y <= -apart.y) continue;
        before = other;
        above = way.y + apart.y;
    }
    shown_ = ++lastShown_;
    // A long row begins anew below.
    if (before && place.y + above < pool.rect()->size().y / 2 - Rise) object().setLocalPosition(place + Up * above);
}

void Damage::SetNum(int num) { Show(num); }
