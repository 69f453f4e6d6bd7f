#include "monsters/EyeEnemy.h"

#include "combat/Player.h"
#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyHurtStates.h"

static const Registered<EyeEnemy> registeredEyeEnemy;

void EyeEnemy::SubUpdate() {
    RideEnemy::SubUpdate();
    if (curStateType != StateType::Dead) CheckPlayerZ();
}

void EyeEnemy::CheckPlayerZ() {
    const bool isBehind = object().position().z < Player::Instance->object().position().z;
    if (isBehind == IsLookRight()) return;
    Rotate(isBehind ? Forward : -Forward);
    ChangeState(PaceState());
}

// ---- its states

/// Keeps pace with the picture, looking ahead, and strikes when it can.
class MoveEye : public EnemyBehaviour {
public:
    float moveSpeed = 1; ///< times the picture's

    MoveEye() : EnemyBehaviour(State::Move) {}

protected:
    void Frame(const StateInfo&) override {
        static_cast<EyeEnemy&>(enemy()).KeepPace(moveSpeed);
        enemy().SetAttack();
    }

    FIELDS(MoveEye, moveSpeed)
};

/// The same, looking back.
class BackEye : public EnemyBehaviour {
public:
    float backSpeed = 1; ///< times the picture's

    BackEye() : EnemyBehaviour(State::Back) {}

protected:
    void Frame(const StateInfo&) override {
        static_cast<EyeEnemy&>(enemy()).KeepPace(backSpeed);
        enemy().SetAttack();
    }

    FIELDS(BackEye, backSpeed)
};

class AttackEye : public AttackNormalEnemy {
    void FlyShootMove() override { static_cast<EyeEnemy&>(enemy()).KeepPace(); }
    void AfterAttack() override { enemy().ChangeState(static_cast<EyeEnemy&>(enemy()).PaceState()); }
};

class HurtEye : public HurtNormalEnemy {
    void AfterHurt() override {
        if (enemy().isGround) enemy().ChangeState(static_cast<EyeEnemy&>(enemy()).PaceState());
    }
};

static const RegisteredBehaviour<MoveEye, BackEye, AttackEye, HurtEye> registeredEyeStates;
