#include "screens/title_chapters/PanelSuccess.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "foundation/ConfigData.h"
#include "foundation/EventTriggerListener.h"
#include "foundation/PanelShowTips.h"
#include "foundation/SoundManager.h"
#include "foundation/Tool.h"
#include "foundation/UIManager.h"
#include "progress/ChapterMode.h"
#include "progress/DataManager.h"
#include "progress/Drops.h"
#include "progress/Payment.h"
#include "screens/title_chapters/GoalResult.h"
#include "screens/title_chapters/Item.h"
#include "sdk/Logment.h"
#include "stage/LevelManger.h"
#include "stage/StageExit.h"

static const Registered<PanelSuccess> registeredPanelSuccess;

namespace {

constexpr int WinAdvert = 6;
constexpr double LessonDelay = 2;
constexpr int FirstPetPass = 2; ///< the stage whose victory brings the first pet

} // namespace

void PanelSuccess::onEnable() {
    DataManager& data = *DataManager::Instance;
    data.OpenScreenAdvertisement(WinAdvert);
    const bool isGold = data.selectChapterMode == ChapterMode::Gold;
    const bool isHard = data.selectChapterMode == ChapterMode::Hard;
    obj_gold->setActive(isGold);
    obj_Bottom->setActive(!isGold);
    obj_Nomal->setActive(!isGold);
    if (isGold) PayGold();
    Tool::SetCoroutine(
        *this,
        [this] {
            if (DataManager::Instance->savePassChapterI <= 1) DataManager::Instance->SetStartTeach(startGame3);
        },
        LessonDelay);

    const int stage = data.selectChapterI;
    const bool isFirstTime = stage == data.savePassChapterI + 1;
    data.hadPassChapter = true;
    data.isGameRoleTry = false;
    TakePass();
    BindClick(btnContinue, *this, &PanelSuccess::OnClickContinue);

    if (const int leader = data.curPlayerArray[0];
        data.TryPlayerId == -1 && (leader < 0 || !data._savePlayers.at(leader).isHave))
        data.curPlayerArray[0] = 0;
    StageExit::EndTrial();

    if (isGold) {
        isCanClick = true;
    } else {
        const StageProduce_Data& row = ConfigData::Instance()
                                           .levelProduceConfigData.at((isHard ? DataManager::StarHardLevel : 0) + stage)
                                           .at(stage + 1);
        produce = ConfigData::GetItemList(isFirstTime ? row.produces : row.produces2);
        InitDisplay();
    }
    data.passGameUseTime = static_cast<float>(gameTime()) - data.gameStartTm;
    data.SetSaveData();
    if (const Ref<Player> hero = Player::Instance) hero->SetAnimation(PlayerStateType::Win);
    SoundManager::self->SetEffectAC(SoundManager::self->ef_win);
}

void PanelSuccess::PayGold() {
    const DataManager& data = *DataManager::Instance;
    const float share = std::min(data.damageCount / data.goldDamageMax, 1.0F);
    const int gold = data.goldRewardMinNum + static_cast<int>(share * static_cast<float>(data.goldRewardAddNum));
    GoldNum->text = std::to_string(gold);
    paid.push_back({JinBi, gold});
    Payment::AddItem(JinBi, gold);
}

void PanelSuccess::TakePass() {
    DataManager& data = *DataManager::Instance;
    if (data.selectChapterMode > ChapterMode::Hard) return;
    int& passed = data.selectChapterMode == ChapterMode::Hard ? data.savePassHardChapterI : data.savePassChapterI;
    if (data.selectChapterI == passed + 1 && passed < DataManager::ChapterMaxNum - 1) ++passed;
}

// ---------------------------------------------------------------- what is shown, one after the other

void PanelSuccess::InitDisplay() {
    for (int i = 0; i < 3; ++i) {
        imgStar[i]->object().hide();
        for (const auto* row : {&target, &gObjEffectLeft, &gObjEffectRight}) (*row)[i]->hide();
    }
    for (const Ref<::Item>& cell : Item) cell->object().hide();
    gObjGet->hide();
    btnContinue->hide();
    obj_video->hide();
    run(Init());
}

void PanelSuccess::ShowGoals() {
    const std::vector<LevelGoal>& goals = GoalResult::StarGoals();
    std::vector<std::pair<bool, std::string>> texts;
    starAchieve = 0;
    for (std::size_t i = 0; i < target.size() && i < goals.size(); ++i) {
        const std::optional<GoalResult> judged = GoalResult::Of(goals[i]);
        const bool isMet = judged && judged->isMet;
        if (judged) {
            imgLightStar[i]->object().setActive(isMet);
            textStatisticss[i]->text = judged->result;
            if (isMet) textStatisticss[i]->color = Color(1);
        }
        starAchieve += isMet;
        texts.emplace_back(isMet, judged ? judged->description : textTarget[i]->text);
    }
    // The met ones are named first; marks and results keep the goals' order.
    for (std::size_t i = 0; i < texts.size(); ++i)
        for (std::size_t j = i + 1; j < texts.size(); ++j)
            if (!texts[i].first && texts[j].first) std::swap(texts[i], texts[j]);
    for (std::size_t i = 0; i < texts.size(); ++i) textTarget[i]->text = texts[i].second;
}

Sequence PanelSuccess::Init() {
    DataManager& data = *DataManager::Instance;
    if (data.savePassChapterI == FirstPetPass && !data._savePets[0].isHave) {
        data._savePets[0].isHave = true;
        data._savePets[0].petLevel = 1;
        data.SetSaveData();
    }
    ShowGoals();
    co_await seconds(0.1);

    for (int i = 0; i < starAchieve; ++i) {
        imgStar.at(i)->object().show();
        SoundManager::self->SetEffectAC(SoundManager::self->ef_star);
        co_await seconds(0.2);
    }

    for (int i = 0; i < 3; ++i) { // a light passes over each row as it comes
        gObjEffectLeft[i]->show();
        co_await seconds(0.25);
        gObjEffectLeft[i]->hide();
        if (i > 0) gObjEffectRight[i - 1]->hide();
        gObjEffectRight[i]->show();
        target[i]->show();
    }
    co_await seconds(0.1);
    gObjEffectRight.back()->hide();

    gObjGet->show();
    for (std::size_t i = 0; i < produce.size() && i < Item.size(); ++i) {
        const std::optional<itemGet> drop = RollDrop(produce[i]);
        if (!drop) continue;
        co_await seconds(0.15);
        Item[i]->object().show();
        Item[i]->SetInit(drop->itemEnum, drop->cnt);
        paid.push_back(*drop);
        data.AddGameItem(drop->itemEnum, drop->cnt);
        data.SetSaveData();
    }
    Logment::Instance().SetDeathLog(true, data.coinsGetInGame);
    co_await seconds(0.2);
    btnContinue->show();
    obj_video->setActive(data.HasAd(VideoWatchPos::DoubleReward)); // now there is all to double
    co_await seconds(0.6);
    isCanClick = true;
}

// ---------------------------------------------------------------- buttons

void PanelSuccess::OnclickDouble() {
    DataManager& data = *DataManager::Instance;
    if (isDouble) return data.panelShowTips->ShowWordTips("双倍奖励已领取");
    if (data.curDoubleVideoShowCnt >= data.doubleVideoCntConfig)
        return data.panelShowTips->ShowWordTips("今日双倍奖励次数已用完");
    // The film may end after the player has gone on.
    data.OnVideoGiftPackgeClick(VideoWatchPos::DoubleReward, [panel = Ref(this), paid = paid](VideoWatchPos pos) {
        if (pos != VideoWatchPos::DoubleReward || (panel && std::exchange(panel->isDouble, true))) return;
        DataManager& data = *DataManager::Instance;
        data.curDoubleVideoShowCnt = data.curDoubleVideoShowCnt + 1;
        for (const itemGet& one : paid) data.AddGameItem(one.itemEnum, one.cnt);
        data.AwardGetShow(paid);
    });
}

void PanelSuccess::OnClickContinue() {
    if (!std::exchange(isCanClick, false)) return; // it also leaves only once
    DataManager::Instance->SetEndTeach();
    LevelManger::Instance->isGameOver = true;
    StageExit::RestoreHero();
    SoundManager::Click();
    UIManager::mInstance().CloseUI(EnumUIType::GamePanel);
    if (const Ref<Player> hero = Player::Instance) hero->SetWinCameraHide();
    run(StageExit::GoBack(EnumUIType::PanelSuccess_New));
}
