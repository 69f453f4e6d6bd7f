#include "hud/PanelChangeMode.h"

#include "engine/canvas/Toggle.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "progress/Lessons.h"
#include "progress/PlayerRecord.h"
#include "stage/FightLessons.h"

static const Registered<PanelChangeMode> registeredPanelChangeMode;

void PanelChangeMode::onStart() {
    if (PlayerRecord::Instance->controlKind == 2)
        OnClickCross();
    else
        OnClickForward();
}

void PanelChangeMode::OnClickForward() { togForward->set(true); }
void PanelChangeMode::OnClickCross() { togCross->set(true); }

void PanelChangeMode::OnClickSure() {
    PlayerRecord& data = *PlayerRecord::Instance;
    data.controlKind = togCross->isOn() ? 2 : 1;
    data.SetSaveData();
    if (const Ref<GamePanel> hud = UIManager::mInstance().panelGame) hud->ShowPads();
    OnClickExit();
}

void PanelChangeMode::OnClickExit() {
    UIManager& panels = UIManager::mInstance();
    panels.CloseUI(EnumUIType::PanelChangeMode);
    PlayerRecord& data = *PlayerRecord::Instance;
    const Ref<GamePanel> hud = panels.panelGame;
    if (hud && FightLessons::AreControlsTaught())
        Lessons::Instance->SetStartTeach(data.controlKind == 2 ? hud->tutorialCorss : hud->tutorialForward);
}
