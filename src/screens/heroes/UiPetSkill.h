#pragma once
#include "engine/SceneObject.h"
#include "engine/animation/Animator.h"

/// A pet's large form on the selection stage. Shown, it grows out of the small one, shows off and shrinks back.
class UiPetSkill : public Component {
public:
    Need<Animator> petBigAni;
    Need<SceneObject> skillEffect; ///< while it shows off
    Vec3 petAnimatorScale{1};      ///< when grown
    float moveTime = 0.35F;        ///< seconds to grow

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

    FIELDS(UiPetSkill, petBigAni, skillEffect, petAnimatorScale, moveTime)

private:
    Sequence Show();

    Vec3 OriScale{1};
};

/// Hides other objects with its own, such as effects that would still be there when it comes again.
class UiPetSkillHideSon : public Component {
public:
    std::vector<Ref<SceneObject>> sonTfs;

    void onDisable() override;

    FIELDS(UiPetSkillHideSon, sonTfs)
};
