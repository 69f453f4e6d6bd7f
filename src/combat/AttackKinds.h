#pragma once
/// What a hit can do to its victim beside the damage.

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

/// The effect shown on the victim.
enum class HurtEffectType : int { None = 0, Fire = 1, Freeze = 2, Thunder = 3, Hit = 4, Hack = 5 };
