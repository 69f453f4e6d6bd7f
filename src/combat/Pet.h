#pragma once
#include "combat/PetKinds.h"
#include "engine/SceneObject.h"
#include "engine/animation/Animator.h"

class Enemy;
class Player;
class Tween;

/// The pet that hovers behind the hero. It shoots by itself at the enemies before him; for some of his skills it comes
/// to his side, and until its show is over nothing touches him and the enemies stand still.
///
/// From resting or following it begins to strike a pose or to attack. What else it does ends by itself (see
/// AnimatorPet).
class Pet : public Component {
public:
    static Ref<Pet> Instance; ///< there is one in each stage

    PetType petType = PetType::DuYuKan;
    float moveSpeed = 3;              ///< at least; from far it comes faster
    float PossStateInterval = 5;      ///< seconds of hovering until it strikes a pose
    Vec3 Skillpos{0, 1, 1};           ///< its place for a skill, seen from the hero
    Vec3 goalScale{1};                ///< the size to which its body grows for a skill
    float scaleAddTm = 0;             ///< seconds in which it grows; 0: it doesn't
    float SearchForEnemyDistance = 0; ///< it takes on an enemy so near to the hero; 0: none
    float AttackEnemyDistance = 0;    ///< it attacks an enemy so near to it, if that isn't far from the hero
    bool isFarShooter = false;        ///< its shots find the way to any enemy: it attacks from the hero's side
    Ref<SceneObject> attack;          ///< what shoots
    Ref<SceneObject> bodyTF;

    PetStateType stateType = PetStateType::ComeIn;
    StateInfo animaInfo;           ///< what its body plays
    Ref<SceneObject> curTransform; ///< itself
    Ref<SceneObject> TargetTF;     ///< where it belongs, behind the hero
    Ref<Enemy> CurAttackEnemy;     ///< whom it has taken on
    bool IsSearchForEnemy() const { return static_cast<bool>(CurAttackEnemy); }

    void SetAnimation(PetStateType type);
    void AttackEnemy();                      ///< goes for its enemy, unless it does so already
    bool CanAttack() const;                  ///< there is a fight, and somebody to attack
    Vec3 WayToEnemy() const;                 ///< to his middle, seen along the road
    bool IsAiming() const;                   ///< it attacks, and has turned to its enemy
    void ShowShot();                         ///< its body moves with a shot
    void TurnTo(Quat rotation, float speed); ///< some shares of the way a second
    void SetSkillStart();
    void SetSkillEnd();
    void SetBodyTFShow(bool isShow) { bodyTF->setActive(isShow); }
    /// While its large form is out, the small one can't be seen. It goes on acting: its skill must come to an end.
    void SetGrown(bool isGrown);

    void onCreate() override;
    void onEnable() override;
    void onFrame() override;
    void onDisable() override;

    FIELDS(Pet, petType, moveSpeed, PossStateInterval, Skillpos, goalScale, scaleAddTm, SearchForEnemyDistance,
           AttackEnemyDistance, isFarShooter, attack, bodyTF)

private:
    static constexpr float CatchUpTime = 0.4F; ///< seconds in which it closes most of a gap
    static constexpr float TurnSpeed = 5;      ///< shares of the way a second
    static constexpr float Leash = 2.5F;       ///< it leaves the hero no farther for an enemy

    /// Where it belongs now, and how much faster than else it goes there.
    struct Course {
        Vec3 place{0};
        float haste = 0;
    };
    void GrowTo(Vec3 scale);     ///< or shrink, in a moment
    Course FlyToEnemy() const;   ///< within its reach of the enemy
    Course FlyToEnemy02() const; ///< a far shooter: beside the hero, and closer to him while there is no fight

    bool isFight() const;
    void follow();
    void chooseState(bool isThere);
    void playSkill();
    void SearchEnemy();

    Ref<Animator> animator;
    Vec3 bodyScale{1};
    bool isLargeOut = false;
    Ref<Tween> growing; ///< as its large form has left
    Ref<Player> helped; ///< whose skill it plays
    double skillBegin = 0;
    double possIntervalTm = 0;
    bool isAway = false, hasRejoiced = false;
};
