#pragma once
#include "combat/HeroRecords.h"
#include "combat/PlayerStateType.h"

#include <vector>

/// His jump, with the blows and shots in it.
struct HeroJump {
    int jumpCount = 0;             ///< 1 in the first jump, 2 in the second
    bool isNextJump = false;       ///< the second one is asked for
    bool AfterJumpAttack = false;  ///< falls on out of an air attack
    bool IsPlayerAlreadUp = false; ///< has left the ground
    float jumpMoveZ = 0;           ///< the jump's own speed ahead
    float curJumpAtkTime = 0;      ///< seconds in which the next press still goes on with his blows in the air

    static bool goesOnIn(PlayerStateType state) {
        using enum PlayerStateType;
        return state == Jump || state == JumpAttack || state == JumpShoot;
    }
};

/// What the player has asked for during a blow, a skill or a leap back: it comes at its end. Whatever else the hero
/// does then, he lets go of it.
struct HeroNext {
    bool willDoSkill = false; ///< `CurSkill`, before any blow
    bool willJump = false;    ///< before the next blow of his chain
    bool willAttack = false;  ///< his chain of blows goes on
    int willAttackI = 0;      ///< the last blow of the chain that was asked for
    bool willJumpAttack = false;
    bool willBeBackJump = false, BeBackAttack = false;
    bool BeChangeAttackDir = false, ChangeAttackRight = false; ///< the next blow turns him
    bool isSkillEnter = false;                                 ///< a direction was asked for during a skill
};

/// What the hero is about in this life: a chain of blows, whom he has in his grip. A revival begins with a fresh
/// record.
struct HeroLife {
    float curatkTime = 0, backjumptime = 0; ///< seconds in which the next press still goes on with his chain of blows

    // ---- the enemies he deals with
    Ref<Enemy> catchEnemy;  ///< in his grip
    Ref<Enemy> kickTarget;  ///< the enemy he kicks
    bool isLeaping = false; ///< on his way to whom he kicks
    int curKickNum = 0;     ///< kicks so far in this chain of leaps
    std::vector<DodgeEnemyInfo> CurDodgeEnemyInfos;
    int curAttackCnt = 0; ///< hits since the fatal skill's gauge last grew by them
    int curHurtI = 0;     ///< the `HurtType` he reacts to
};

/// His roll. A hit in its first moment becomes a counter in slow motion.
struct HeroRoll {
    bool isStartRoll = false;
    bool isRollDrog = false; ///< the counter runs
    float RollWudiTime = 0;  ///< real seconds since the roll began
};
