#pragma once
#include "enemies/EnemyHurtStates.h"
#include "enemies/FlyEnemyStates.h"

/// What winged bosses do in the air: they choose their way as others do on foot, but when they have drawn neither way
/// they hover there.
class BossFlight : public MoveNormalEnemy {
public:
    float ySpeed = 2;

    BossFlight() : MoveNormalEnemy(State::Fly) {}

protected:
    bool StopWandering() override; ///< to hover
    void Act() override;
    void Bob(float lowest, float highest); ///< one frame of hovering
    bool ClimbToBoard(float height) const; ///< rises beside the next board toward the hero, up to so far above it
    float BoardHeight() const;             ///< of the ground below it

    float speedY = 0;

    FIELDS(BossFlight, ySpeed)
};

class AttackVelaTrosk : public AttackFlyEnemy {};
class SkillVelaTrosk : public SkillInFlight {};

/// May strike as soon as it stands again.
class WakeUpVelaTrosk : public WakeUpNormalEnemy {
public:
    float setAttackOrSkillRate = 0.5F; ///< chance that it does,
    float setAttackRate = 0.5F;        ///< and then that it is an attack

protected:
    void AfterWakeUp() override;

    FIELDS(WakeUpVelaTrosk, setAttackOrSkillRate, setAttackRate)
};
