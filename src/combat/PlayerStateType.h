#pragma once

/// What the hero is doing. The numbers are also the values of his animator's "StateI".
enum class PlayerStateType : int {
    Move = 0, ///< stands or runs
    ComeIn = 1,
    WaitForIdle = 2,
    Attack = 5,
    Skill = 6,
    Jump = 7,
    BackJump = 8,
    RushAttack = 9, ///< the dodging dash
    JumpAttack = 10,
    FatalSkill = 11,
    QTE = 12,
    DeadIn = 13,
    WillDead = 14, ///< can still be revived
    Dead = 15,
    Relive = 16,
    Hurt = 17,
    WakeUp = 18,

    // On the race vehicle.
    Down = 20, ///< crouches
    Stand = 21,
    RaceRun = 22,
    Shoot = 23,
    RunShoot = 24,
    JumpShoot = 25,
    DownShoot = 26,

    Win = 27,
    ChangePlayer = 28,
    OpenDoor = 29,
    InDoor = 30,
    Bind = 31, ///< swallowed by a boss
    BeBitten = 32,
    Stun = 33,
    WindAttract = 34,
    Sokoban = 35, ///< pushes a box
    ClimbWall = 36,
    RollLoop = 37,
    Plot = 38, ///< walks as the story wants
    Organ = 39,
    CG1 = 40,
    CG2 = 41,
    ShowTime = 42,
    BackFly = 43, ///< the end of a chain of kicks
    SpecialSkill = 44,
    Adsorption = 45, ///< pulled to an enemy
    Controlled = 46,
};
