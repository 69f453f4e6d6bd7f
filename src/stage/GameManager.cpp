#include "stage/GameManager.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/content/Preferences.h"
#include "foundation/News.h"
#include "foundation/SoundManager.h"
#include "foundation/StartObjects.h"
#include "foundation/UIManager.h"
#include "foundation/Version.h"
#include "progress/LPlayerUtils.h"
#include "sdk/LPayment.h"

static const Registered<GameManager> registeredGameManager;

Ref<GameManager> GameManager::Instance;

namespace {
int Today() {
    const auto today = std::chrono::floor<std::chrono::days>(world().clock.now());
    const std::chrono::year_month_day date{today};
    return static_cast<int>((today - std::chrono::local_days{date.year() / 1 / 1}).count()) + 1;
}
} // namespace

void GameManager::onCreate() {
    Log::info("EnterGameManager{}", realTime());
    object().keepAcrossScenes();
    Instance = this;
    gamestate = GameState::Logic;
    day = Today();
    Version::mInstance().IsApply = VersionApply;
    Version::mInstance().IsApply2 = Version2Apply;
    News::mInstance().SceneCame.add(*this, [this](const std::string& scene) {
        if (scene == "Clear") gamestate = GameState::ChooseRole;
    });
    Log::info("EndGameManager{}", realTime());
}

void GameManager::onStart() {
    Log::info("StarGameManager{}", realTime());
    if (LPayment::Instance()->paySDK->IsOpenMusic())
        SoundManager::self->SetAllSoundPlay();
    else
        SoundManager::self->SetAllSoundStop();

    if (showSevenLogin() && HasConsent()) {
        Canvas3DManager::Instance->ChangeCamera(1);
        UIManager::mInstance().OpenUI(EnumUIType::PanelSevenLogin);
        Log::info("OpenPanelSevenLogin{}", realTime());
    } else {
        UIManager::mInstance().OpenUI(EnumUIType::PanelMain);
        Log::info("OpenMain{}", realTime());
    }
    SoundManager::self->SetPlayBgAC(SoundManager::self->bg_miracal);
}

void GameManager::onFrame() {
    const int today = Today();
    if (std::exchange(day, today) != today) News::mInstance().DayChanged();
}

bool GameManager::HasConsent() { return LPlayerUtils::GetInt("HasShowUserPolicy", 0) == 1; }

bool GameManager::showSevenLogin() {
    getSevelLoginData();
    if (saveGetLoginRewardNum >= RewardDays) return false;
    return saveGetLoginRewardDay != Today() || saveGetLoginRewardNum == 0;
}

void GameManager::getSevelLoginData() {
    const Preferences& store = *world().preferences;
    saveGetLoginRewardNum = store.getInt("testA");
    saveGetLoginRewardDay = store.getInt("saveGetLoginRewardDay");
    beGetFirstSevenDay = store.getText("beGetFirstSevenDay") == "1";
    const bool claimedToday = saveGetLoginRewardDay == Today();
    if (saveGetLoginRewardNum >= RewardDays && !claimedToday) {
        saveGetLoginRewardNum = saveGetLoginRewardDay = 0;
        beGetFirstSevenDay = true;
        saveSevenLoginData();
    }
    curRewardDayNum = saveGetLoginRewardNum + (claimedToday ? 0 : 1);
}

void GameManager::saveSevenLoginData() const {
    Preferences& store = *world().preferences;
    store.set("testA", saveGetLoginRewardNum);
    store.set("saveGetLoginRewardDay", saveGetLoginRewardDay);
    store.set("beGetFirstSevenDay", std::string(beGetFirstSevenDay ? "1" : "0"));
}

void GameManager::TakeSevenLogin() {
    curRewardDayNum = ++saveGetLoginRewardNum;
    saveGetLoginRewardDay = Today();
    saveSevenLoginData();
}

void GameManager::ReloadSelectGround() {
    if (!trans_Select || !obj_Select || trans_Select->childCount() > 0) return;
    SceneObject& stage = obj_Select->copyUnder(trans_Select.get());
    stage.setLocalPosition(Vec3(0));
    stage.setLocalScale(1);
}
