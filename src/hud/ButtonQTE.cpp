#include "hud/ButtonQTE.h"

#include "foundation/EventTriggerListener.h"
#include "foundation/Tool.h"
#include "hud/GamePanel.h"
#include "progress/DataManager.h"

static const Registered<ButtonQTE> registeredButtonQTE;

void ButtonQTE::onStart() { BindClick(btnQTE, *this, &ButtonQTE::OnClickQTE); }

void ButtonQTE::onEnable() {
    btnQTE->show();
    effectQte->hide();
    isClick = false;
}

void ButtonQTE::SetInit(int buttonId, float, float continueTime) {
    id = buttonId;
    if (GamePanel::IsFirstQte()) // the lesson waits for the player
        circleAnimator->clock = AnimatorClock::Game;
    else
        Tool::SetCoroutine(
            *this, [this] { Disappear(); }, continueTime, true);
}

void ButtonQTE::OnClickQTE() {
    isClick = true;
    std::vector<CurrentButton>& buttons = GamePanel::currentButton;
    for (CurrentButton& one : buttons) one.hadClick = one.hadClick || one.id == id;
    effectQte->show();
    btnQTE->hide();
    Tool::SetCoroutine(
        *this, [this] { object().hide(); }, effectTime, true);

    GamePanel& hud = *UIManager::mInstance().panelGame;
    const auto tapped = std::count_if(buttons.begin(), buttons.end(), [](const auto& one) { return one.hadClick; });
    if (GamePanel::IsFirstQte()) {
        DataManager::Instance->SetEndTeach();
        if (tapped == 1 && buttons.size() > 1) hud.SetQteBtn1(); // else it begins when the second ring comes
    }
    if (tapped == hud.QteButtonCount()) hud.BeforeSetQte();
}

void ButtonQTE::Disappear() {
    if (isClick) return;
    UIManager::mInstance().panelGame->QTEFail();
    object().hide();
}
