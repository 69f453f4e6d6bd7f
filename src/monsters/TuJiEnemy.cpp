#include "monsters/TuJiEnemy.h"

#include "enemies/EnemyAttackStates.h"
#include "enemies/EnemyHurtStates.h"
#include "engine/World.h"
#include "stage/CameraManager.h"

#include <cmath>

static const Registered<TuJiEnemy> registeredTuJiEnemy;

/// Winds up in such a way that it meets who drives on as fast as the picture, however wide that is. Who changes his
/// speed meanwhile gets away.
class AttackTuJi : public StateOf<TuJiEnemy, AttackNormalEnemy> {
public:
    float windUp = 0.5F;     ///< seconds until it strikes
    float strikeFrom = 2.8F; ///< so far from him

private:
    void StateEnter() override {
        const float way = self().DistanceToPlayer;
        const float nearer = way - std::copysign(strikeFrom, way);
        rate = 1 - nearer / windUp / CameraManager::Instance->flyShootSpeed;
        left = windUp;
    }
    void FlyShootMove() override {
        if (left > 0) self().KeepPace(rate);
        left -= frameStep();
    }
    void AfterAttack() override { enemy().ChangeState(State::Idle); }

    float rate = 0; ///< times the picture's speed
    float left = 0; ///< seconds of the wind-up

    FIELDS(AttackTuJi, windUp, strikeFrom)
};

class IdleTuJi : public EnemyBehaviour {
public:
    IdleTuJi() : EnemyBehaviour(State::Idle) {}
};

class HurtTuJi : public HurtNormalEnemy {
    void AfterHurt() override {
        if (enemy().isGround) enemy().ChangeState(State::Idle);
    }
};

static const RegisteredBehaviour<AttackTuJi, IdleTuJi, HurtTuJi> registeredTuJiStates;
