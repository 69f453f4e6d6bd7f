#pragma once
#include "Game.h"

#include "combat/Player.h"

/// A hero who only stands where he is put.
class StillHero : public Player {
public:
    void onCreate() override { Instance = this; }
    void onEnable() override {}
    void onStart() override {}
    void onFrame() override {}
    void onDisable() override {}
    void ReceiveAttack(AttackParam attackParam, const SpecialAttack&) override { curHp -= attackParam.damage; }

    static StillHero& create(Vec3 at = Vec3(0)) {
        SceneObject& object = SceneObject::create("hero");
        object.setPosition(at);
        object.tag = "Player";
        StillHero& hero = object.add<StillHero>();
        hero.HP = hero.HpBase = hero.curHp = 1000;
        hero.isGround = true;
        return hero;
    }
};
