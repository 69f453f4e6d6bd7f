#include "screens/title_chapters/PanelParadiseLost.h"

#include "engine/World.h"
#include "engine/effects/Tweens.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"

static const Registered<PanelParadiseLost> registeredPanelParadiseLost;

namespace {

constexpr double StepTime = 0.5, FrameLead = 0.05; ///< the frame comes just before the cards rest

// By place, from left to right.
constexpr std::array CardX{-12.2F, -6.4F, 0.1F, 6.8F, 12.4F}; ///< in the world
constexpr std::array CardScale{0.8F, 0.9F, 1.0F, 0.9F, 0.8F};
constexpr std::array Darkness{0.5F, 0.25F, 0.0F, 0.25F, 0.5F};
constexpr std::array FromBack{0, 4, 1, 3, 2};

} // namespace

void PanelParadiseLost::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickBack(); });
}

void PanelParadiseLost::Turn(int steps) {
    if (steps == 0 || gameTime() < changeTime) return;
    changeTime = gameTime() + StepTime * std::abs(steps);
    run(TurnCards(steps));
}

Sequence PanelParadiseLost::TurnCards(int steps) {
    goSelect[CardAt(Middle)]->hide();
    const int way = steps > 0 ? 1 : Cards - 1;
    for (int left = std::abs(steps); left > 0; --left) {
        firstIndex = (firstIndex + way) % Cards;
        UpdateDisplay();
        const double wait = left > 1 ? StepTime : StepTime - FrameLead;
        co_await seconds(wait);
    }
    goSelect[CardAt(Middle)]->show();
}

void PanelParadiseLost::UpdateDisplay() {
    for (const int place : FromBack) {
        const int card = CardAt(place);
        SceneObject& moved = *tfPetCard[card];
        moved.setSiblingIndex(Cards - 1);
        imgBg[card]->alpha = Darkness[place];
        tweenMove(moved, Axis::X, CardX[place], StepTime).ease(Ease::Linear);
        tweenScale(moved, {CardScale[place], CardScale[place], 1}, StepTime).ease(Ease::Linear);
    }
}

void PanelParadiseLost::OnClickBack() {
    SoundManager::Click();
    UIManager::mInstance().OpenUI(EnumUIType::PanelSelectChapter_New);
    UIManager::mInstance().CloseUI(EnumUIType::PanelParadiseLost);
}
