#include "hud/ButtonQTE.h"

#include "foundation/Tool.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"
#include "progress/Lessons.h"

static const Registered<ButtonQTE> registeredButtonQTE;

void ButtonQTE::onEnable() {
    btnQTE->show();
    effectQte->hide();
    isClick = false;
}

void ButtonQTE::SetInit(int buttonId, float, float continueTime) {
    id = buttonId;
    left = continueTime;
    isWaiting = GamePanel::IsFirstQte();
}

/// It closes in real time, but waits behind a pause.
void ButtonQTE::onFrame() {
    const bool stands = isWaiting || UIManager::mInstance().panelGame->IsHalted();
    circleAnimator->speed = stands ? 0 : 1;
    if (!stands && !isClick && (left -= realFrameTime()) <= 0) Disappear();
}

void ButtonQTE::OnClickQTE() {
    isClick = true;
    std::vector<CurrentButton>& buttons = GamePanel::currentButton;
    for (CurrentButton& one : buttons) one.hadClick = one.hadClick || one.id == id;
    effectQte->show();
    btnQTE->hide();
    afterReal(*this, effectTime, [this] { object().hide(); });

    GamePanel& hud = *UIManager::mInstance().panelGame;
    const auto tapped = std::ranges::count_if(buttons, [](const auto& one) { return one.hadClick; });
    if (GamePanel::IsFirstQte()) {
        Lessons::Instance->SetEndTeach();
        if (tapped == 1 && buttons.size() > 1) hud.SetQteBtn1(); // else it begins when the second ring comes
    }
    if (tapped == hud.QteButtonCount()) hud.BeforeSetQte();
}

void ButtonQTE::Disappear() {
    UIManager::mInstance().panelGame->QTEFail();
    object().hide();
}
