#include "combat/BlackHole.h"

#include "combat/AttackParam.h"
#include "combat/Player.h"
#include "enemies/Enemy.h"
#include "engine/World.h"
#include "engine/physics/Physics.h"
#include "foundation/ConstData.h"
#include "foundation/Tool.h"
#include "stage/LevelManger.h"

#include <algorithm>

static const Registered<BlackHole> registeredBlackHole;

void BlackHole::onEnable() {
    attractEnemies.clear();
    attackTm = 0;
    if (selfType == SelfType::Enemy) { // whether its master hovers or stands: below the ground the hero would fall on
        constexpr float Above = 5;
        Vec3 place = object().position(); // as far below its master as last time, who may have flown higher then
        if (const SceneObject* const master = object().parent()) place.y = std::max(place.y, master->position().y);
        if (const auto ground = world().physics->ray(place + Up * Above, -Up, 100, ConstData::GroundLayerMask))
            Tool::SetPositionY(object(), ground->point.y);
    }
    after(*this, specialAttack.continueTm, [this] { object().hide(); });
}

void BlackHole::onFrame() {
    if (selfType == SelfType::Enemy) return BlackAttract(*Player::Instance);
    UpdateAdsorb();
    if (gameTime() < attackTm) return;
    attackTm = gameTime() + specialAttack.damageIntervalTm;
    AttackToEnemy();
}

void BlackHole::onDisable() {
    if (selfType == SelfType::Enemy) {
        if (Player::Instance) Player::Instance->attractSpeedRate = 0;
        return;
    }
    for (const Living<Enemy>& one : std::exchange(attractEnemies, {}))
        if (one) one->SetAttract(this, false, 0, 0);
}

/// Takes hold of new enemies, up to the first that it holds already.
void BlackHole::UpdateAdsorb() {
    for (const Ref<Enemy>& one : LevelManger::Instance->LevelEnemys) {
        if (!Player::Instance->BeAttackEnemy(*one, attractRadius, true)) continue;
        one->SetAttract(this, true, holeRadius, attractRadius);
        const bool isHeld =
            std::ranges::any_of(attractEnemies, [&](const Living<Enemy>& held) { return held.get() == one.get(); });
        if (isHeld) return;
        attractEnemies.emplace_back(one);
    }
}

void BlackHole::AttackToEnemy() {
    const float here = object().position().z;
    const auto held = attractEnemies; // it may end here
    for (const Living<Enemy>& one : held) {
        if (!one || std::abs(one->object().position().z - here) > damagePoint.damageR) continue;
        damagePoint.PlayHit();
        one->ReceiveAttack(AttackParam::Of(*Player::Instance, damagePoint), {});
    }
}

void BlackHole::BlackAttract(Player& hero) {
    const Vec3 way = object().position() - hero.object().position();
    const float distance = std::abs(way.z);
    hero.attractSpeedRate = 0;
    if (distance >= attractRadius) return;

    if (hero.curSpecialType != SpecialType::Attract && gameTime() >= attackTm) {
        attackTm = gameTime() + specialAttack.damageIntervalTm;
        hero.ReceiveAttack(AttackParam::Of(hero, damagePoint), specialAttack);
    }
    if (glm::length(way) <= holeRadius) return hero.standAt(MiddleCenterTF->position());
    if (distance == 0) return;

    // The nearer the stronger, but never past the centre within a frame.
    const float step = hero.moveSpeed * static_cast<float>(realFrameTime());
    const float pull = std::min(attractRadius / (2 * distance), step > 0 ? distance / step : 0);
    hero.attractSpeedRate = way.z > 0 ? pull : -pull;
}
