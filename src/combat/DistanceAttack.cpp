#include "combat/HitPower.h"
#include "combat/Player.h"
#include "combat/StepAttack.h"
#include "enemies/Enemy.h"
#include "engine/World.h"
#include "stage/LevelManger.h"

/// An attack that reaches as far as its damage point says, without touching: a shout, a wave, a beam. It strikes once,
/// each time it is shown.
class DistanceAttack : public StepAttack {
public:
    void onEnable() override {
        StepAttack::onEnable();
        if (selfType == SelfType::Enemy ? HitTarget() : HitEnemies()) damagePoint.PlayHit();
    }

private:
    bool HitEnemies() {
        Player& hero = *Player::Instance;
        bool hasHit = false;
        const auto enemies = LevelManger::Instance->LevelEnemys; // it loses those that die
        for (const Ref<Enemy>& victim : enemies) {
            if (!victim || victim->curStateType == EnemyStateType::Controlled ||
                !hero.BeAttackEnemy(*victim, damagePoint.damageR, damagePoint.isAttackRound))
                continue;
            constexpr float Spread = 0.05F;
            AttackParam hit = HitPower::ofHero().hit(victim->object(), damagePoint, Spread);
            hit.isSkill = damagePoint.isSkill;
            hit.isPercentDamage = damagePoint.isPercentDamage;
            hit.percentDamage = damagePoint.percentDamage;
            victim->ReceiveAttack(hit, specialAttack.rolled());
            hero.SetAddDodge();
            damagePoint.Shake();
            hasHit = true;
        }
        return hasHit;
    }

    /// An enemy strikes at its target, unless that has got away.
    bool HitTarget() {
        Enemy& owner = dynamic_cast<Enemy&>(*roleBase);
        RoleBase& target = *owner.target;
        const Ref<Player> hero = target.object().get<Player>();
        if (hero) hero->SetDodge(false, owner, 0);

        constexpr float ReachUp = 7;
        const bool isHit = std::abs(owner.DistanceToPlayer) < damagePoint.damageR &&
                           (damagePoint.isAttackRound || owner.judgeAttackDirect()) &&
                           (!hero || std::abs(hero->object().position().y - owner.object().position().y) <= ReachUp);
        if (isHit) target.ReceiveAttack(AttackParam::Of(owner, damagePoint), specialAttack.rolled());
        if (hero) hero->SetDodgeSuccess(!isHit, owner);
        return isHit;
    }
};

static const Registered<DistanceAttack> registeredDistanceAttack;
