#pragma once
#include "PlainHero.h"
#include "Started.h"
#include "engine/animation/Animator.h"
#include "hud/GamePanel.h"
#include "progress/DataManager.h"
#include "stage/GameManager.h"
#include "stage/GameSceneManager.h"
#include "stage/LevelManger.h"

/// The battle display over a stage that isn't there, with a hero who does nothing by himself.
class Fight : public Menus {
protected:
    Fight() {
        panels().CloseUIAll();
        SceneObject::create("Stage").add<GameSceneManager>();
        hero.animator = hero.object().add<Animator>();
        hero.HP = hero.curHp = 100;
        GameManager::Instance->gamestate = GameState::GameRun;
    }

    GamePanel& open() {
        panels().OpenUI(EnumUIType::GamePanel);
        frames(1);
        return *panels().panelGame;
    }

    DataManager& data = *DataManager::Instance;
    LevelManger& stage = *LevelManger::Instance;
    PlainHero& hero = SceneObject::create("Hero").add<PlainHero>();
};
