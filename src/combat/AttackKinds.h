#pragma once
/// The kinds that a hit chooses from.

/// A debuff that the hit leaves behind.
enum class AttackBuff : int {
    None = 0,
    AttackFire = 1,  ///< damage over time
    AttackTosic = 2, ///< poison: damage over time
    AttackIce = 3,   ///< frozen
    AttackThunder = 4,
    AttackSlowDown = 5,
    Dizziness = 6, ///< stunned
};

/// How the victim reacts.
enum class HurtType : int {
    None = -1, ///< not at all
    NormalHurt = 0,
    FlyHurt = 1, ///< thrown
    RotHurt = 2,
    InFlyHurt = 3, ///< hit again in the air
    FatalCatchedHurt = 4,
    SkillCatchedHurt = 5,
};

/// The effect shown on the victim.
enum class HurtEffectType : int { None = 0, Fire = 1, Freeze = 2, Thunder = 3, Hit = 4, Hack = 5 };
