#include "hud/PanelTry.h"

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
    pause.Begin();
}

void PanelTry::OnClickBack() {
    SoundManager::self->SetEffectAC(SoundManager::self->exit_);
    UIManager::mInstance().CloseUI(EnumUIType::PanelTry);
}

void PanelTry::OnclickTry() {
    SoundManager::self->SetEffectAC(SoundManager::self->exit_);
    UIManager::mInstance().CloseUI(EnumUIType::PanelTry);

    // The player's record stays as it is: it may be saved at any moment.
    PlayerRecord::Instance->isGameRoleTry = true;
    LevelManger::Instance->CurDodgeRate = LevelManger::MaxDodgeNum; // with his KO ready, or nobody would see it
    GameSceneManager::Instance->Lend(
        {.RoleID = curRoleId, .level = 10, .weaponID = 0, .roleStageI = 3, .weaponLv = 1, .weaponStageI = 1});
    if (const Ref<GamePanel> hud = UIManager::mInstance().panelGame) hud->UpdateDisplay();
}

void TrialEnd::onDestroy() {
    PlayerRecord::Instance->isGameRoleTry = false;
    PlayerRecord::Instance->curPlayerI = ownHero;
}
