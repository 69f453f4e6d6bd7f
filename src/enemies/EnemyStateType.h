#pragma once

/// What an enemy is doing. The numbers are also the values of its animator's "StateI". The behaviour class that does a
/// state's work bears the state's name, followed by the kind of enemy.
enum class EnemyStateType : int {
    None = 0, ///< each life begins here
    Come = 1, ///< makes its entrance
    Move = 2,
    Back = 3,       ///< walks backward, facing its target
    Controlled = 4, ///< held by something that has caught it; only a hurt follows
    Dead = 5,
    Hurt = 6,
    Jump = 7,
    Attack = 8,
    Skill = 9,
    WakeUp = 10,  ///< gets up from the ground
    Defense = 11, ///< blocks a hit
    Provoke = 12,
    DefenseState = 13, ///< holds its shield up

    // Those that come down to the road from behind it.
    Down = 14,
    DownWalk = 15,
    DownUp = 16,

    Fly = 17,
    Adsorption = 18, ///< pulled by the hero
    FindTarget = 19, ///< heads for its target point
    Call = 20,       ///< calls minions
    MoveToPlayer = 21,
    Explosion = 22,
    Idle = 23, ///< stands still, also while iced

    // A boss in a quick-time event.
    QteNormalA = 24,
    QteNormalB = 25, ///< hit
    QteNormalC = 26, ///< falls

    FlyDown = 27,
    FlyAttack = 28,
    SkillToSkill = 29,
    ComeIdle = 30, ///< waits at its place until the hero is near
    ComeProvoke = 31,
    QTECWakeup = 32,
    BackJump = 33,
    HurtDown = 34,
    Provocative = 35, ///< taunts
    Fear = 36,
    Escape = 37,

    // In a group: flyers in their ring, ranged troops in their tower.
    Formation = 38,
    ToFormation = 39,
    ClimbStart = 40,
    Climb = 41,
    ClimbOver = 42,
    IdleBottom = 43, ///< carries the others
    IdleAbove = 44,
    MoveBottom = 45,
    HurtBottom = 46,
    BackBottom = 47,
    Spread = 48, ///< the tower falls apart

    Spawn = 49, ///< brings forth young
    Patrol = 50,
    MoveToAttack = 51, ///< closes in and attacks at once

    // Dogs.
    Bite = 52,
    BiteOver = 53,
    BiteHurt = 54,
    SneakStart = 55,
    SneakWalk = 56,
    SneakBack = 57,

    Guide = 58,        ///< flies along a spring's path
    MoveToSpring = 59, ///< on the way to another board
    MoveToTrack = 60,  ///< walks onto its lane
    Dizziness = 61,
    DizzinessOver = 62,

    // Holding the hero.
    Catch = 63,
    StartSwallow = 64,
    Swallow = 65,
    EndSwallow = 66,

    Anger = 67,
    Holdout = 68, ///< pulled by a black hole
    Follow = 69,  ///< held in its middle
    DownDizziness = 70,
    DownDizzinessOver = 71,
    Weak = 72,
    SwallowHurt = 73,
    GoAway = 74,         ///< keeps off while the hero is bitten
    HpChange = 75,       ///< a boss changes its pattern
    BossSpecialHurt = 76 ///< a boss staggers
};
