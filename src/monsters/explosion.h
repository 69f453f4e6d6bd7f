#pragma once
#include "combat/AttackKinds.h"
#include "enemies/EnemyBehaviour.h"

/// The blast of a living bomb, on its effect. It hits the bomb's target once, if that is near.
class explosion : public Component {
public:
    int demageBase = 0, demageAddWithLevel = 0; ///< damage, and more of it for each of the bomb's levels
    float attackDistance = 0;
    Vec3 force{0};
    bool isBound = false; ///< the victim bounces
    AttackBuff attackBuff = AttackBuff::None;
    HurtType hurtType = HurtType::None;

    Ref<Enemy> parent; ///< the bomb

    void SetParent(Enemy& enemy);
    void SetExplosion();

    /// Blows an enemy up: shows the blast at a place that it sees there, and takes the enemy away.
    static void BlowUp(Enemy& enemy, const Ref<SceneObject>& blast, Vec3 pos);

    FIELDS(explosion, demageBase, demageAddWithLevel, attackDistance, force, isBound, attackBuff, hurtType)
};

/// Swells up, and bursts before its clip ends.
class ExplosionState : public EnemyBehaviour {
public:
    Ref<SceneObject> effectPrefab; ///< warns of the explosion
    Vec3 effectPos{0};             ///< place of the warning, as the bomb sees it

protected:
    ExplosionState() : EnemyBehaviour(State::Explosion) {}
    void Enter(const StateInfo&) override;
    void Frame(const StateInfo& playing) override;

    virtual void Explode() = 0;

    FIELDS(ExplosionState, effectPrefab, effectPos)
};
