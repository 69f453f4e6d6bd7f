#include "combat/RoleSpawn.h"
#include "enemies/Enemy.h"
#include "foundation/ResourcePool.h"

/// Brings the hit boxes of an attack or skill into play, each time it is shown.
class ColliderAttack : public Component {
public:
    std::vector<Ref<SceneObject>> attackColliders;    ///< below it
    std::vector<Ref<SceneObject>> attackCollidersIns; ///< templates, copied to where the fighter is
    SelfType selfType = SelfType::Player;
    AnimaPoint damagePoint;
    SpecialAttack specialAttack;
    bool IsSkill = false; ///< takes its damage from the skill table,
    int CurSkillId = 0;   ///< for this of its owner's skills

    void onCreate() override { roleBase = object().inParents<RoleBase>(); }

    void onEnable() override {
        if (IsSkill) damagePoint.ReadSkillData(selfType, CurSkillId, roleBase);
        const Ref<Enemy> enemy = object().inParents<Enemy>();
        const Ref<RoleBase> target = enemy ? enemy->target : Ref<RoleBase>();
        for (const Ref<SceneObject>& one : attackCollidersIns)
            ResourcePool::Instance()
                .Spawn(one, roleBase->object().position())
                .get<RoleSpawn>()
                ->SetInit(roleBase, target, damagePoint, specialAttack);
        for (const Ref<SceneObject>& one : attackColliders) {
            one->show();
            if (!roleBase) continue;
            one->get<RoleSpawn>()->SetInit(roleBase, target, damagePoint, specialAttack);
            roleBase->SetObjInRole(*one);
        }
    }

    FIELDS(ColliderAttack, attackColliders, attackCollidersIns, selfType, damagePoint, specialAttack, IsSkill,
           CurSkillId)

private:
    Ref<RoleBase> roleBase;
};

static const Registered<ColliderAttack> registeredColliderAttack;
