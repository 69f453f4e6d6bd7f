#pragma once
#include "combat/AttackKinds.h"
#include "combat/RoleKinds.h"
#include "engine/Maths.h"

struct AnimaPoint;
class RoleBase;

/// One hit on its way from the hitter into the victim's `ReceiveAttack`. Each victim gets a copy of its own. A
/// fighter's is made with `Of`, a simple one by its values: `AttackParam{.damage = 10, .hurtType = HurtType::FlyHurt}`.
struct AttackParam {
    // Damage, before the victim's element, defence and other rules.
    float damage = 0;
    bool isCrit = false;
    bool isSkill = false;
    bool isPercentDamage = false; ///< takes a share of the victim's life instead
    float percentDamage = 0;      ///< in percent
    RoleBaseProptyType curProptyType = RoleBaseProptyType::石头;

    // Push and reaction.
    Vec3 force{0}; ///< in the world: z along the road, y up
    HurtType hurtType = HurtType::None;
    bool isbounded = false; ///< the victim bounces

    // Debuff, already rolled.
    AttackBuff attackbuff = AttackBuff::None;
    int buffLevel = 0; ///< at 0 an enemy's debuff does nothing to the hero

    // The effect on the victim.
    HurtEffectType hurtEffectType = HurtEffectType::None;
    int hurtEffectI = 0;

    /// The hit that a fighter lands with a damage point: rolls for critical damage and for the debuff.
    static AttackParam Of(RoleBase& roleBase, const AnimaPoint& damagePoint);
};

/// A chance from 0 to 1 in percent, to hold against a drawn number.
float inPercent(float chance);
/// Whether a chance comes true; one of a hundred numbers decides.
bool comesTrue(float chance);
