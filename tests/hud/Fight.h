#pragma once
#include "Started.h"
#include "combat/Player.h"
#include "combat/PlayerManager.h"
#include "engine/physics/Collider.h"
#include "hud/GamePanel.h"
#include "progress/DataManager.h"
#include "stage/GameManager.h"
#include "stage/GameSceneManager.h"
#include "stage/LevelManger.h"

/// The battle display, and a hero on a field without a stage around him.
class Fight : public Menus {
protected:
    Fight() {
        panels().CloseUIAll();
        SceneObject& field = SceneObject::create("Field");
        field.setLayer(Layers::number("ground"));
        field.setPosition({0, -0.5F, 0});
        field.add<Collider>().setBox({12, 1, 200});
        field.add<GameSceneManager>();
        setGoals({{.chapterGoalType = ChapterGoalType::EnemyKillCnt, .enemyKillCnt = 1000}});
        data.savePassChapterI = 2; // the lessons are over
        data.isNoDead = false;
        GameManager::Instance->gamestate = GameState::GameRun;
        panels().OpenUI(EnumUIType::GamePanel);
        PlayerManager::Instance->rolePrefabs.at(0)->copy(Vec3(0));
        run(2);
    }

    void setGoals(std::vector<LevelGoal> goals) {
        stage.levelInfors = stage.levelGoldInfors = {LevelInfor{.levelGoals = std::move(goals)}};
        data.selectChapterI = 0;
    }
    /// Opens the display anew, as a stage does.
    GamePanel& reopen() {
        panels().CloseUI(EnumUIType::GamePanel);
        frames(1);
        panels().OpenUI(EnumUIType::GamePanel);
        frames(1);
        return *panels().panelGame;
    }
    Player& hero() { return *Player::Instance; }
    GamePanel& hud() { return *panels().panelGame; }

    DataManager& data = *DataManager::Instance;
    LevelManger& stage = *LevelManger::Instance;
};
