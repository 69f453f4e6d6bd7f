#pragma once
#include "enemies/Enemy.h"

class Shield;

/// The shield bearer. It plants a shield on the hero's side and fights from behind it; hits from there wear the shield
/// down. It does so after the first hit it takes, and where a ranged troop wants to be covered.
class DefenseEnemy : public Enemy {
public:
    float canSetDefenseCD = 30;           ///< seconds until it can be commanded again
    float setDefenseFromWallDistance = 5; ///< the room it needs up to the door it faces
    Asset<SoundClip> showAC, hideAC;
    Ref<SceneObject> defenseEffect; ///< shown while the guard is up
    Ref<SceneObject> carriedShield; ///< the one in its hands, which it plants

    // ---- of this life
    Ref<Shield> defenseObj;           ///< the planted shield
    float curDefenseTime = 0;         ///< seconds left of the guard
    float curDefenseLife = 0;         ///< life left of the planted shield
    bool isEnterDefenseState = false; ///< raises its guard, and the shield is not planted yet
    bool isFirstBeAttack = true;      ///< no hit has made it do so yet
    Living<Enemy> remoteEnemy;        ///< whom it covers by command; empty once that is done

    bool IsBeCommand() const { return static_cast<bool>(remoteEnemy); }
    void SetBeCommand(Enemy& commander);
    void SetOverCommand() { remoteEnemy = nullptr; }

    /// The guard goes up, for some seconds.
    void BeginDefense(float seconds);
    void PlantShield(const Ref<SceneObject>& prefab, Vec3 place); ///< seen from itself
    void OverDefense();
    bool BackToGuard(); ///< if it is up; whether it is
    void HideShield();
    bool JudgeCanSetDefense() const; ///< has the room for it

    void InitData() override;
    void SubOnDisable() override;
    StateType FreeState() const override;
    void HaveToChange() override;
    void SubUpdate() override;
    bool GetIsHurtSpecial(const AttackParam& attackParam) override;
    void HurtSpecial(const AttackParam& attackParam) override;
    void GetDefense(const AttackParam& attackParam) override;
    void SetRealHurt(AttackParam& attackParam) override;
    bool GetIsCanSetHurtAnimation(const AttackParam& attackParam) override;
    void SetHurtAnimation(const AttackParam& attackParam) override;
    bool GetIsCanBeCommand() override;
    bool GetIsCanBeAdsorption() override;
    bool IsCovered() const override { return false; } ///< its own takes them itself
    void SetAwayWhenBite(bool isBite) override;
    void SetDeadEffect() override;

    FIELDS(DefenseEnemy, canSetDefenseCD, setDefenseFromWallDistance, showAC, hideAC, defenseEffect, carriedShield)

private:
    bool JudgeAttackShield() const; ///< the shield stands between it and its target
    void StepBackBehind();

    float curCanSetDefenseCD = 0;
};

/// The shield in the ground. The hero is pushed out if he stands where it appears.
class Shield : public Component {
public:
    Need<SceneObject> dun;                   ///< the shield's model
    Vec3 lookRRotation{0}, lookLRotation{0}; ///< of the model, when it faces right or left
    Ref<SceneObject> hurtEffect;             ///< at the places in turn
    std::vector<Ref<SceneObject>> hurtPoints;
    Ref<SceneObject> destoryEffect;

    void SetHurtEffect();
    void ShowDestory();

    void onEnable() override;
    void onFrame() override;

    FIELDS(Shield, dun, lookRRotation, lookLRotation, hurtEffect, hurtPoints, destoryEffect)

private:
    bool IsHeroInside() const;

    std::size_t hurtI = 0;
    bool isSetForceToPlayer = false; ///< he was pushed
};
