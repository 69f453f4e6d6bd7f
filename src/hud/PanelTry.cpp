#include "hud/PanelTry.h"

#include "combat/Player.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "progress/PlayerRecord.h"
#include "stage/GameSceneManager.h"
#include "stage/LevelManger.h"

static const Registered<PanelTry> registeredPanelTry;

void PanelTry::Init(int roleId) {
    curRoleId = roleId;
    for (int i = 0; i < std::ssize(Allroles); ++i) Allroles[i]->setActive(i == roleId);
}

void PanelTry::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this, [] {}); // the back key doesn't decline
}

void PanelTry::OnClickBack() {
    SoundManager::self->SetEffectAC(SoundManager::self->exit_);
    UIManager::mInstance().CloseUI(EnumUIType::PanelTry);
}

void PanelTry::OnclickTry() {
    SoundManager::self->SetEffectAC(SoundManager::self->exit_);
    UIManager::mInstance().CloseUI(EnumUIType::PanelTry);

    // The player's record stays as it is: it may be saved at any moment.
    PlayerRecord& data = *PlayerRecord::Instance;
    GameSceneManager& scene = *GameSceneManager::Instance;
    scene.object().add<TrialEnd>().ownHero = data.curPlayerI;
    data.isGameRoleTry = true;
    data.curPlayerI = curRoleId;
    LevelManger& stage = *LevelManger::Instance;
    stage.CurIsUsePet = false; // should the partner have stood here
    stage.isUseAppointRole = true;
    stage.CurDodgeRate = LevelManger::MaxDodgeNum; // he comes with his KO ready, or nobody would see it
    stage.AppointRolePropertys = {
        .RoleID = curRoleId, .level = 10, .weaponID = 0, .roleStageI = 3, .weaponLv = 1, .weaponStageI = 1};

    if (Player::Instance) Player::Instance->object().hide();
    scene.InitPlayer();
    if (const Ref<GamePanel> hud = UIManager::mInstance().panelGame) hud->UpdateDisplay();
}

void TrialEnd::onDestroy() {
    PlayerRecord::Instance->isGameRoleTry = false;
    PlayerRecord::Instance->curPlayerI = ownHero;
}
