#pragma once
#include "combat/NormalSkill.h"

/// Spawns or shows effects for a skill, at once or after a while.
class ShowSkillEffect : public Component {
public:
    struct EffectNeedShow {
        bool isAlreadCreatWithRoleBase = false;
        Ref<SceneObject> Obj;      ///< a template to copy
        Ref<SceneObject> effectTF; ///< an object that is there already

        FIELDS(EffectNeedShow, isAlreadCreatWithRoleBase, Obj, effectTF)
    };
    enum class CreatPoint : int { Self = 0, Target = 1 };
    struct Spawn {
        std::vector<EffectNeedShow> EffectNeedShows;
        float delayTime = 0; ///< seconds
        CreatPoint startPoint = CreatPoint::Self;
        bool isOnGround = false;     ///< on the ground below the fighter
        Vec3 addPointLocalV3{0};     ///< moved by this, seen from him
        bool isChangeRotate = false; ///< looks where he looks

        float curDelayTime = 0; ///< what is left of the delay

        FIELDS(Spawn, EffectNeedShows, delayTime, startPoint, isOnGround, addPointLocalV3, isChangeRotate)
    };
    std::vector<Spawn> spawns;
    float curFireTime = 0; ///< seconds until it hides itself, as a step must that its skill doesn't hide; 0: never

    void SetCheckSkilled(); ///< a frame of these

    void onCreate() override;
    void onEnable() override;
    void onFrame() override;

    FIELDS(ShowSkillEffect, spawns, curFireTime)

private:
    void SetSpawn(const Spawn& spawn);
    Vec3 getTargetPosition() const;

    Ref<RoleBase> roleBase;
    Ref<NormalSkill> skill;
    float fireTimeLeft = 0;
};
