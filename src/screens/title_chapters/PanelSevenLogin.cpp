#include "screens/title_chapters/PanelSevenLogin.h"

#include "engine/World.h"
#include "engine/animation/Animator.h"
#include "foundation/News.h"
#include "foundation/SoundManager.h"
#include "foundation/StartObjects.h"
#include "foundation/UIManager.h"
#include "progress/DataManager.h"
#include "stage/GameManager.h"

#include <fmt/core.h>

static const Registered<PanelSevenLogin, PanelSevenDayBack> registeredPanelSevenLogin;

namespace {
constexpr int LastDay = GameManager::RewardDays - 1; ///< its cell is drawn as it is
constexpr Color Grey{0.5F, 0.5F, 0.5F, 1};

void ShowTitle() {
    UIManager::mInstance().CloseUI(EnumUIType::PanelSevenLogin);
    UIManager::mInstance().OpenUI(EnumUIType::PanelMain);
    Canvas3DManager::Instance->ChangeCamera(0);
}
} // namespace

void PanelSevenLogin::onEnable() {
    GameManager::Instance->getSevelLoginData(); // the game may have run past midnight
    UpdateDisplay();
}

void PanelSevenLogin::onStart() {
    News::mInstance().DayChanged.add(*this, [] {
        GameManager& state = *GameManager::Instance;
        const int due = state.curRewardDayNum;
        state.getSevelLoginData();
        if (state.curRewardDayNum == due) return;
        UIManager::mInstance().CloseUI(EnumUIType::PanelSevenLogin);
        UIManager::mInstance().OpenUI(EnumUIType::PanelSevenLogin);
    });
}

void PanelSevenLogin::UpdateDisplay() {
    const GameManager& state = *GameManager::Instance;
    const int claimed = state.saveGetLoginRewardNum, due = state.curRewardDayNum;
    const bool isNoReceive = due != claimed; // a reward can be taken
    for (int i = 0; i <= LastDay; ++i) ShowDay(i, i < claimed, isNoReceive && i == due - 1);

    for (const Ref<Animator>& box : aniBox) box->setEnabled(isNoReceive);
    for (const Ref<Image>& part : btnReceive) part->sprite = btnReceiveSprite[!isNoReceive];
    btnReceiveText->color = btnReceiveColor[!isNoReceive];
    btnReceiveText->text = isNoReceive ? "领取" : "已领取";
    btnLight->setActive(isNoReceive);
    sevenDayGou->setActive(claimed == GameManager::RewardDays);
}

void PanelSevenLogin::ShowDay(int i, bool isClaimed, bool isDue) {
    imgYellow.at(i)->object().setActive(isDue);
    if (i == LastDay) return;
    textDayNum.at(i)->text = fmt::format("第{}天", i + 1);
    textItemNum.at(i)->text = fmt::format("x{}", rewardDatas.at(i).rewardNums);
    imgItem.at(i)->sprite = spItem.at(i);
    imgTick.at(i)->setActive(isClaimed);
    if (isDue) goEffectLight.at(i)->show();
    if (isClaimed)
        for (const auto* row : {&imgDay, &imgBlue, &imgYellow, &imgItem}) row->at(i)->color = Grey;
}

void PanelSevenLogin::BtnReceive() {
    GameManager& state = *GameManager::Instance;
    if (!state.showSevenLogin()) return object().get<PanelSevenDayBack>()->OnClickBack();
    const int day = state.saveGetLoginRewardNum;
    const RewardDatas& reward = rewardDatas.at(day);
    DataManager::Instance->AddGameItem(reward.itemType, reward.rewardNums);
    state.TakeSevenLogin();
    DataManager::Instance->SetSaveData();

    UpdateDisplay();
    run(BackToTitle());
    if (day == LastDay) {
        sevenDayLight->show();
    } else {
        Gleame(day);
        goEffectLight.at(day)->hide();
    }
}

void PanelSevenLogin::Gleame(int i) { goGleame.at(i)->show(); }

Sequence PanelSevenLogin::BackToTitle() {
    co_await seconds(0.5);
    ShowTitle();
}

void PanelSevenDayBack::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnClickBack(); });
}

void PanelSevenDayBack::OnClickBack() {
    SoundManager::self->SetEffectAC(SoundManager::self->recieve);
    ShowTitle();
}
