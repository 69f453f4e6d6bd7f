#include "combat/RoleSpawn.h"

#include "enemies/Enemy.h"

void RoleSpawn::SetInit(Ref<RoleBase> parent, Ref<RoleBase> roleBase, const AnimaPoint& animaPoint,
                        const SpecialAttack& special) {
    spawnParent = parent;
    target = roleBase;
    damagePoint = animaPoint;
    specialAttack = special;
    SubInit();
}

void RoleSpawn::setParma(float AttackArgument, float value) {
    damagePoint.AttackArgument = AttackArgument;
    damagePoint.Value = value;
}

Ref<Enemy> RoleSpawn::enemy() const { return spawnParent->object().get<Enemy>(); }
