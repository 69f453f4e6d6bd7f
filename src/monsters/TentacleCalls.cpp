#include "monsters/TentacleCalls.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "engine/physics/Physics.h"
#include "foundation/ConstData.h"
#include "foundation/ResourcePool.h"
#include "monsters/Nokanvi.h"
#include "monsters/Tentacle.h"
#include "stage/LevelManger.h"
#include "stage/TentacleSpawnPos.h"

static const Registered<CallTentacle, TentacleCatch> registeredTentacleCalls;

/// A new tentacle out of the ground below a point.
static Tentacle& Grow(const Ref<SceneObject>& tentacle, Vec3 above) {
    const auto ground = world().physics->ray(above, -Up, 10, ConstData::GroundLayerMask);
    return *ResourcePool::Instance().Spawn(tentacle, ground ? ground->point : above).get<Tentacle>();
}

void CallTentacle::onEnable() {
    const Vec3 spot = LevelManger::Instance->tentacleSpawnPos.at(spawnPosIndex)->object().position();
    Tentacle& tentacle = Grow(tentacleObj, spot + Up * 2.0F);
    tentacle.AttackCall();
    tentacle.SpawnInit({});
    object().hide();
}

void TentacleCatch::Hit(SceneObject&) {
    const Ref<Player> hero = Hero();
    const Ref<Nokanvi> plant = spawnParent->object().get<Nokanvi>();
    // His partner can't be swallowed.
    if (!hero || plant->isNoHp || LevelManger::Instance->CurIsUsePet || !hero->NuoKanWeiSetPlayerStopMoving()) return;
    Tentacle& tentacle = Grow(tentacleObj, hero->object().position() + hero->characterControllerCenter + spawnPos);
    tentacle.CatchCall(plant);
    tentacle.SpawnInit({});
}
