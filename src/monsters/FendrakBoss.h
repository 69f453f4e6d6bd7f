#pragma once
#include "monsters/BossFlight.h"

/// The guardian of the volcano. No boss by its class, but it fights like one: on the ground, and after enough blows in
/// the air, from where it stoops on the hero.
class FendrakBoss : public Enemy {
public:
    bool isCanSetFly = false; ///< takes off next
    int curGroundDamage = 0;  ///< taken on the ground this time

    void InitData() override;
    int DrawAttack() override;
    int DrawSkill() override { return isGravity ? 0 : 1; }
    bool GetIsCanShowHurt(const AttackParam& attackParam) override;
    bool GetIsCanBeAdsorption() override;
    bool isNameWithCurStateStype() override;
};

class MoveFendrakBoss : public MoveNormalEnemy {
protected:
    void StateEnter() override;
};

class JumpFendrak : public JumpNormalEnemy {
protected:
    void StateEnter() override;
    void StateUpdate(const StateInfo& playing) override;
};

class DefenseFendrak : public DefenseNormalBoss {
protected:
    void AfterDefense() override;
};

class AttackFendrak : public AttackVelaTrosk {};
class SkillFendrak : public SkillVelaTrosk {};
class WakeUpFendrak : public WakeUpVelaTrosk {};

class FlyFendrak : public BossFlight {
protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override;
    void Leave(const StateInfo&) override {}

private:
    void FlyFromWall();
    void TurnAway(); ///< for a while, the way it has chosen
    bool SetAttack();

    float flyTime = 0;        ///< seconds left in the air
    bool isPreAttack = false; ///< first climbs back after an attack
};

/// Stoops on where the hero stood.
class FlyAttackFendrak : public EnemyBehaviour {
public:
    FlyAttackFendrak() : EnemyBehaviour(State::FlyAttack) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo& playing) override;
    void Leave(const StateInfo&) override;

private:
    float speedY = 0, speedZ = 0;
    Ref<NormalSkill> attack;
};

class FlyDownFendrak : public EnemyBehaviour {
public:
    FlyDownFendrak() : EnemyBehaviour(State::FlyDown) {}

protected:
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo&) override {
        if (enemy().isGround) enemy().ChangeState(State::WakeUp);
    }
};
