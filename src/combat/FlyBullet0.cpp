#include "combat/HitPower.h"
#include "combat/RoleSpawn.h"
#include "enemies/Enemy.h"
#include "engine/World.h"
#include "engine/physics/Physics.h"
#include "foundation/ConstData.h"
#include "stage/CameraManager.h"

/// A bullet that flies straight ahead until it hits something, leaves the picture or has flown for long enough.
class FlyBullet0 : public RoleSpawn {
public:
    SelfType selfType = SelfType::Player;
    PetType petType = PetType::DuYuKan; ///< whose strength a pet's bullet has; the hero's hit by `Value` alone
    float moveSpeed = 0, acceleration = 0;
    float autoDestroyDelayTime = 0; ///< seconds

    void onEnable() override {
        curAutoDestroyDelayTime = gameTime() + autoDestroyDelayTime;
        curMoveSpeed = moveSpeed;
    }

    void onFrame() override {
        const float seconds = frameStep(), way = curMoveSpeed * seconds;
        const Vec3 ahead = object().forward();
        const Layers::Mask victims =
            selfType == SelfType::Enemy ? ConstData::PlayerLayerMask : ConstData::EnemyLayerMask;
        const bool isOver =
            gameTime() >= curAutoDestroyDelayTime || !CameraManager::Instance->CheckIsOutOfCamera(object());
        const auto hit = world().physics->ray(object().position(), ahead, way, victims);
        object().setPosition(object().position() + ahead * way);
        curMoveSpeed += seconds * acceleration;
        if (hit) Hit(*hit->object);
        if (hit || isOver) object().hide();
    }

    FIELDS(FlyBullet0, selfType, petType, moveSpeed, acceleration, autoDestroyDelayTime)

private:
    void Hit(SceneObject& victim) {
        if (selfType == SelfType::Enemy) {
            if (const Ref<RoleBase> role = victim.get<RoleBase>())
                role->ReceiveAttack(AttackParam::Of(*spawnParent, damagePoint), specialAttack);
        } else if (const Ref<Enemy> enemy = victim.inParents<Enemy>()) {
            AttackParam hit =
                (selfType == SelfType::Pet ? HitPower::ofPet(petType) : HitPower()).hit(victim, damagePoint);
            hit.isCrit = false; // its numbers are plain ones
            enemy->ReceiveAttack(hit);
        }
    }

    double curAutoDestroyDelayTime = 0; ///< game time
    float curMoveSpeed = 0;
};

static const Registered<FlyBullet0> registeredFlyBullet0;
