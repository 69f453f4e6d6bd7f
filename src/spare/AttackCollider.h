#pragma once
#include "combat/AnimaPoint.h"
#include "combat/PetKinds.h"
#include "engine/SceneObject.h"

/// The volume of a blow of the hero or a pet, for as long as it is armed: from being shown, for some seconds or until
/// the hero's clip has come so far.
class AttackCollider : public Component {
public:
    float StillSecondTime = 0;       ///< how long it is armed
    bool beTimeOnPlayer = false;     ///< armed by the hero's clip instead
    std::string aniName;             ///< state of the hero that keeps it armed
    float StillAnimaTime = 1;        ///< share of his clip up to which it is armed
    bool bePositionOnPlayer = false; ///< it is put before the hero
    Vec3 disPosition{0};             ///< how far before the hero it is put

    AnimaPoint damagePoint;
    AttackBuff attackBuff = AttackBuff::None; ///< in place of the point's own
    float attackBuffRate = 0;
    bool beAttackOnPlayer = false; ///< whoever calls it brings another point and debuff along

    bool BeSkill = false; ///< its damage is that of `CurSkillId` in the skill table
    int CurSkillId = 0;   ///< which of the hero's skills it belongs to
    bool BePetAttack = false;
    PetType petType = PetType::DuYuKan;

    bool BeStillAttack = false;        ///< hits one of those who stay inside, too
    float StillAttackIntervalTime = 0; ///< seconds between hits on who stays inside

    /// Calls it in for one clip of the hero: it hides itself when it is no longer armed.
    void SetCollider(const std::string& clip, AttackBuff attackbuff, const AnimaPoint& point);

    void onStart() override;
    void onEnable() override;
    void onFrame() override;
    void onTriggerEnter(SceneObject& other) override;
    void onTriggerStay(SceneObject& other) override;

    FIELDS(AttackCollider, StillSecondTime, beTimeOnPlayer, aniName, StillAnimaTime, bePositionOnPlayer, disPosition,
           damagePoint, attackBuff, attackBuffRate, beAttackOnPlayer, BeSkill, CurSkillId, BePetAttack, petType,
           BeStillAttack, StillAttackIntervalTime)

private:
    bool IsTime() const;
    bool Hit(SceneObject& other);

    bool isArmed_ = false;
    bool beSetActive = false; ///< called in: hides itself
    double secondsLeft_ = 0;
    double nextTime_ = 0; ///< game time
};
