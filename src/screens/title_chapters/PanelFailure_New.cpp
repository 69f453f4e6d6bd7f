#include "screens/title_chapters/PanelFailure_New.h"

#include "foundation/ConfigData.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"
#include "progress/DataManager.h"
#include "screens/title_chapters/GoalResult.h"
#include "sdk/Logment.h"
#include "stage/LevelManger.h"
#include "stage/StageExit.h"

static const Registered<RoleDetial, PanelFailure_New> registeredPanelFailure_New;

namespace {
constexpr int FailureAdvert = 7;
constexpr int LastModeWithStars = 1; ///< normal and hard
} // namespace

void RoleDetial::Init(int id) {
    const SavePlayer& hero = DataManager::Instance->_savePlayers.at(id);
    Icon->sprite = spLantaixia.at(id);
    txt_Level->text = fmt::format("等级：{}", hero.level);
    txt_Name->text = ConfigData::Instance().roleConfigData.at(id).at(hero.level).name;
    for (int i = 0; i < static_cast<int>(stars.size()); ++i) stars[i]->setActive(i < hero.stageI);
}

void PanelFailure_New::onStart() {
    DataManager& data = *DataManager::Instance;
    InitDisplay();
    StageExit::EndTrial();
    data.OpenScreenAdvertisement(FailureAdvert);
    data.passGameUseTime = static_cast<float>(gameTime()) - data.gameStartTm;
    data.hadPassChapter = false;
    SoundManager::self->SetEffectAC(SoundManager::self->ef_fail);
    Logment::Instance().SetDeathLog(false, data.coinsGetInGame);
}

void PanelFailure_New::InitDisplay() {
    const DataManager& data = *DataManager::Instance;
    for (int i = 0; i < 2; ++i) {
        const int hero = data.curPlayerArray[i];
        roleArrays[i]->obj_curRole->setActive(hero >= 0);
        if (hero >= 0) roleArrays[i]->Init(hero);
    }
    const bool hasStars = data.selectChapterMode <= LastModeWithStars;
    obj_StarParent->setActive(hasStars);
    if (!hasStars) return;
    const std::vector<LevelGoal>& goals = GoalResult::StarGoals();
    for (std::size_t i = 0; i < textTarget.size() && i < goals.size(); ++i) {
        obj_goalStar[i]->hide();
        if (const auto judged = GoalResult::Of(goals[i])) textTarget[i]->text = judged->description;
    }
}

void PanelFailure_New::OnClickRepeat() {
    if (std::exchange(isLeaving, true)) return;
    LevelManger::Instance->isGameOver = true;
    SoundManager::Click();
    StageExit::RestoreHero();
    UIManager::mInstance().CloseUI(EnumUIType::GamePanel);
    run(StageExit::GoBack(EnumUIType::PanelFailure_New));
}

void PanelFailure_New::OnClickStrength() {
    Logment::LogButton("失败界面", "我要变强");
    SoundManager::self->SetEffectAC(SoundManager::self->level);
    object().setLocalScale(0); // it comes back when the page above it closes
    UIManager::mInstance().OpenUI(EnumUIType::PanelSkill_New);
}
