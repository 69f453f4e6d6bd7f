#include "combat/Player.h"
#include "engine/World.h"
#include "foundation/PanelLoading.h"
#include "foundation/Pool.h"
#include "foundation/ResourcePool.h"
#include "foundation/SoundManager.h"
#include "foundation/TimeScale.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "progress/DataManager.h"
#include "sdk/VeloSDKManager.h"
#include "stage/GameManager.h"
#include "stage/GameSceneManager.h"
#include "stage/LevelManger.h"

void GamePanel::OnClickPause() {
    const Ref<Player> hero = IsPartner() ? GameSceneManager::Instance->nowPlayer : Player::Instance;
    if (!hero || hero->stateType != PlayerStateType::Skill) PauseGame();
}

void GamePanel::PauseGame() {
    if (isClickExit) return; // nobody would end it
    SoundManager::Click();
    tfPause->show();
    tfExit->hide();
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickPauseContinue(); });
    VeloSDKManager::Instance()->sdkInstance->OnGamePause();
    if (!IsTeaching()) DataManager::Instance->OpenScreenAdvertisement(2);
    TimeScale::SetPause(true);
}

void GamePanel::OnClickPauseContinue() {
    SoundManager::Click();
    tfPause->hide();
    tfExit->hide();
    TimeScale::SetPause(false);
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickPause(); });
}

void GamePanel::OnClickPauseExit() {
    SoundManager::Click();
    tfPause->hide();
    tfExit->show();
}

void GamePanel::OnClickExitGiveUp() { OnClickPauseContinue(); }

void GamePanel::OnClickExitSure() {
    isClickExit = true;
    while (TimeScale::GetCurIsPause()) TimeScale::SetPause(false); // a mechanism or a lesson may hold one too
    LevelManger::Instance->isGameOver = true;

    DataManager& data = *DataManager::Instance;
    const Ref<GameSceneManager> scene = GameSceneManager::Instance;
    if (data.curPetI >= 0 && !data._savePets.at(data.curPetI).isHave) data.curPetI = 0;
    SavePlayer& hero = data._savePlayers.at(data.curPlayerI);
    if (!hero.isHave)
        hero.level = 1;
    else if (scene && scene->isShiYongX)
        hero.level = scene->OriSongNiLevel;

    SoundManager::Click();
    GameManager::Instance->gamestate = GameState::Failed;
    run(StartGoBackCapter());
}

Sequence GamePanel::StartGoBackCapter() {
    ResourcePool::Instance().SetHideAll();
    DataManager::Instance->UIPool->SetHideAll();
    SceneLoad load = PanelLoading::StartLoadScene("Clear");
    co_await load;
    PanelLoading::Close();
    UIManager::mInstance().CloseUI(EnumUIType::GamePanel);
    UIManager::mInstance().OpenUI(EnumUIType::PanelSelectLantaixia);
    SoundManager::self->SetPlayBgAC(SoundManager::self->bg_miracal);
}
