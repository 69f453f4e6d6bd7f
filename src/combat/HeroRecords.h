#pragma once
/// Small records of the hero's skills.
#include "combat/CommonSkill.h"

class Enemy;

/// A fatal skill.
struct KOSkill {
    Ref<NormalSkill> normalSkill;

    FIELDS(KOSkill, normalSkill)
};

/// The shots of the vehicle stages.
struct ShootSkills {
    Ref<NormalSkill> downShoot, standShoot, runShoot, jumpShoot;

    FIELDS(ShootSkills, downShoot, standShoot, runShoot, jumpShoot)
};

/// What is seen at a moment of a clip.
struct EffectPoint {
    float animaPoint = 0;                     ///< when, as a share of the clip
    std::vector<Ref<SceneObject>> effectIns;  ///< templates, copied to where the hero is
    std::vector<Ref<SceneObject>> effectShow; ///< his own, to be shown

    FIELDS(EffectPoint, animaPoint, effectIns, effectShow)
};

/// What he does in a quick-time event.
struct QTESkills {
    Ref<NormalSkill> startSkill;
    std::vector<Ref<NormalSkill>> runSkills; ///< one for each clip "QTERun0" and so on, played in turn
    Ref<NormalSkill> endSkill;

    FIELDS(QTESkills, startSkill, runSkills, endSkill)
};

/// The quick-time event he is in.
struct QTE {
    Ref<Enemy> CurQTEBoss;
};

/// An enemy's skill that the hero can dodge now: he has one for each enemy.
struct DodgeEnemyInfo {
    Ref<Enemy> dodgeTargetEnemy;
    float needDodgeR = 0;              ///< how far he must get away
    bool beStartDodgeTime = false;     ///< the skill is on its way
    bool beDodgeActionStart = false;   ///< he moved to dodge while in the skill's reach
    bool beDodgeActionSuccess = false; ///< his dodge took him out of the skill's reach
};
