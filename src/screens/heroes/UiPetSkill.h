#pragma once
#include "combat/NormalSkill.h"
#include "combat/RoleBase.h"

/// A pet's large form on the selection stage. Shown, it grows out of the small one, shows off and shrinks back.
class UiPetSkill : public RoleBase {
public:
    Need<Animator> petBigAni;
    Need<SceneObject> skillEffect; ///< while it shows off
    Ref<NormalSkill> ShowSkill;    ///< a skill with steps of its own, which runs then
    Vec3 petAnimatorScale{1};      ///< when grown
    float moveTime = 0.35F;        ///< seconds to grow

    void onCreate() override;
    void onEnable() override;
    void onFrame() override { animaInfo = petBigAni->state(); }
    void onDisable() override;

    FIELDS(UiPetSkill, petBigAni, skillEffect, ShowSkill, petAnimatorScale, moveTime)

private:
    Sequence Show();
    void ShowEffects(bool isShown);

    Vec3 OriScale{1};
};

/// Hides other objects with its own, such as effects that would still be there when it comes again.
class UiPetSkillHideSon : public Component {
public:
    std::vector<Ref<SceneObject>> sonTfs;

    void onDisable() override;

    FIELDS(UiPetSkillHideSon, sonTfs)
};
