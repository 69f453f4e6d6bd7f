#pragma once
#include "enemies/EnemyAttackStates.h"

/// The moment of a skill in which a boss's hand closes: catches the hero if he stands before it.
class CatchPlayer : public Component {
public:
    Ref<Boss> vofkan; ///< whose hand it is
    float catchR = 5; ///< its reach along the road

    void onCreate() override;
    void onEnable() override;

    FIELDS(CatchPlayer, vofkan, catchR)
};

/// A skill that may have caught the hero: then the boss lets go of him only to strike.
class SkillVofkan : public SkillNormalEnemy {
protected:
    void AfterSkill() override;
};

class SkillDarkKaijia : public SkillVofkan {};
