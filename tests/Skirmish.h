#pragma once
/// A real hero on the developers' field, between two doors, and troops against him.

#include "Game.h"
#include "combat/AttackParam.h"
#include "combat/Player.h"
#include "enemies/Enemy.h"
#include "engine/content/Resources.h"
#include "engine/input/Input.h"
#include "foundation/ResourcePool.h"
#include "stage/LevelManger.h"

class Skirmish : public Game {
protected:
    Skirmish() {
        world.scenes.load("Practice");
        until(4, [] { return Player::Instance && Player::Instance->stateType == PlayerStateType::Move; });
        hero().HP = hero().curHp = 100000;
        for (const float z : {-30.0F, 30.0F}) {
            SceneObject& door = SceneObject::create("Door");
            door.setPosition({0, 0, z});
            LevelManger::Instance->doorTFs.push_back(door);
        }
    }

    static Player& hero() { return *Player::Instance; }

    /// A troop as waves bring it, so far to the hero's right.
    Enemy& spawn(const std::string& kind, float z, EnemyClass record = {.enemyCome = EnemyComeAnimation::Attack}) {
        record.isUseLevel = true;
        record.enemyLevel = 1;
        const Ref<SceneObject> troop = world.resources->object("Prefab/Troops/" + kind);
        Enemy& made = *ResourcePool::Instance().Spawn(troop, {0, 0, hero().object().position().z + z}).get<Enemy>();
        made.SpawnInit(record);
        return made;
    }

    /// Those who come as a wave's team, and have had a moment to gather.
    template <class Kind = Enemy>
    std::vector<Kind*> team(const std::string& kind, int count, double seconds = 1) {
        std::vector<Kind*> made;
        for (int i = 0; i < count; ++i)
            made.push_back(
                &dynamic_cast<Kind&>(spawn(kind, 5, {.enemyCome = EnemyComeAnimation::Attack, .isStartTeam = true})));
        run(seconds);
        return made;
    }
    /// Takes everybody away.
    void clear() {
        for (const Ref<Enemy>& one : std::vector(LevelManger::Instance->LevelEnemys)) one->object().hide();
        run(0.2);
    }

    static void strike(Enemy& enemy, const AttackParam& blow) { enemy.RoleBase::ReceiveAttack(blow); }

    void press(Key key) {
        world.input->press(key);
        frames(1);
        world.input->release(key);
    }
};
