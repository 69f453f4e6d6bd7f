#include "combat/AnimaPoint.h"
#include "combat/HitPower.h"
#include "combat/Player.h"
#include "enemies/Enemy.h"
#include "engine/World.h"

/// The volume of a blow of the hero or a pet, for as long as it is armed: from being shown, for some seconds or until
/// the hero's clip has come so far.
class AttackCollider : public Component {
public:
    float StillSecondTime = 0;       ///< how long it is armed
    bool beTimeOnPlayer = false;     ///< the clip counts instead
    std::string aniName;             ///< his state; any other ends it,
    float StillAnimaTime = 1;        ///< and this share of it
    bool bePositionOnPlayer = false; ///< it is put before the hero,
    Vec3 disPosition{0};             ///< this far

    AnimaPoint damagePoint;
    AttackBuff attackBuff = AttackBuff::None; ///< in place of the point's own
    float attackBuffRate = 0;

    bool BeSkill = false; ///< takes its damage from the skill table,
    int CurSkillId = 0;   ///< for this of the hero's skills
    bool BePetAttack = false;
    PetType petType = PetType::DuYuKan;

    bool BeStillAttack = false;        ///< hits who stays inside, too: one of them
    float StillAttackIntervalTime = 0; ///< each so many seconds

    void onStart() override {
        damagePoint.attackbuff = attackBuff;
        damagePoint.attackBuffRate = attackBuffRate;
        if (BeSkill) damagePoint.ReadSkillData(AnimaPoint::RowOf(SelfType::Player, CurSkillId), 0);
    }

    void onEnable() override {
        secondsLeft_ = StillSecondTime;
        isArmed_ = IsTime();
        nextTime_ = gameTime();
        if (!bePositionOnPlayer) return;
        const SceneObject& hero = Player::Instance->object();
        object().setPosition(hero.position() + disPosition * Vec3(1, 1, hero.forward().z));
    }

    void onFrame() override {
        secondsLeft_ -= frameTime();
        isArmed_ &= IsTime();
    }

    void onTriggerEnter(SceneObject& other) override {
        if (!BeStillAttack) Hit(other);
    }

    void onTriggerStay(SceneObject& other) override {
        if (!BeStillAttack || gameTime() < nextTime_ || !Hit(other)) return;
        nextTime_ = gameTime() + StillAttackIntervalTime;
    }

    FIELDS(AttackCollider, StillSecondTime, beTimeOnPlayer, aniName, StillAnimaTime, bePositionOnPlayer, disPosition,
           damagePoint, attackBuff, attackBuffRate, BeSkill, CurSkillId, BePetAttack, petType, BeStillAttack,
           StillAttackIntervalTime)

private:
    bool IsTime() const {
        const StateInfo& clip = Player::Instance->animaInfo;
        return beTimeOnPlayer ? clip.is(aniName) && clip.time <= StillAnimaTime : secondsLeft_ >= 0;
    }

    bool Hit(SceneObject& other) {
        const Ref<Enemy> victim = other.tag == "Enemy" ? other.get<Enemy>() : Ref<Enemy>();
        if (!isArmed_ || !victim) return false;
        const HitPower power = BePetAttack ? HitPower::ofPet(petType) : HitPower::ofHero();
        victim->ReceiveAttack(power.hit(other, damagePoint));
        return true;
    }

    bool isArmed_ = false;
    double secondsLeft_ = 0;
    double nextTime_ = 0; ///< game time
};

/// Pushes every enemy that enters it, and does no harm.
class BackAttackTrg : public Component {
public:
    Vec3 vec{0}; ///< in the world

    void onTriggerEnter(SceneObject& other) override {
        if (other.tag != "Enemy") return;
        if (const Ref<Enemy> victim = other.get<Enemy>())
            victim->ReceiveAttack({.force = vec, .hurtType = HurtType::NormalHurt});
    }

    FIELDS(BackAttackTrg, vec)
};

static const Registered<AttackCollider, BackAttackTrg> registeredAttackCollider;
