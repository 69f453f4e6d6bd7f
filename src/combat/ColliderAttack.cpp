#include "combat/RoleSpawn.h"
#include "combat/StepAttack.h"
#include "enemies/Enemy.h"
#include "foundation/ResourcePool.h"

/// Brings the hit boxes of an attack or skill into play, each time it is shown.
class ColliderAttack : public StepAttack {
public:
    std::vector<Ref<SceneObject>> attackColliders;    ///< hit boxes that stand below it
    std::vector<Ref<SceneObject>> attackCollidersIns; ///< templates, copied to where the fighter is

    void onEnable() override {
        StepAttack::onEnable();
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

    FIELDS(ColliderAttack, attackColliders, attackCollidersIns)
};

static const Registered<ColliderAttack> registeredColliderAttack;
