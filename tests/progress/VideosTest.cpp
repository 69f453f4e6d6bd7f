#include "progress/Progress.h"
#include "sdk/Phone.h"

#include "engine/canvas/Text.h"
#include "foundation/PanelShowTips.h"
#include "foundation/SoundManager.h"
#include "progress/LPlayerUtils.h"

namespace {

/// On a phone whose advert service answers when the test says so.
class VideosTest : public Started {
protected:
    VideosTest() {
        java().answers["ShowWithCallbackName"] = [this](const std::vector<JavaValue>& arguments) {
            receiver = std::get<std::string>(arguments.at(1));
            return std::optional<JavaValue>();
        };
        JavaBridge::Instance().mode = RunMode::Device;
        world.clock.setCalendar([this] { return now; });
        SoundManager::self->SetAllSoundPlay();
    }

    void watch(VideoWatchPos pos) {
        data.OnVideoGiftPackgeClick(
            pos, [this](VideoWatchPos watched) { data.WatchVideoGetAward(watched); }, [this] { ++failures; });
    }
    void answer(const std::string& how) { JavaBridge::Send(receiver, how, "1"); }
    bool hasSound() { return SoundManager::self->beAllSoundPlay; }

    DataManager& data = *DataManager::Instance;
    LocalTime now = parseLocalTime("2026-12-31 12:00:00").value();
    std::string receiver;
    int failures = 0;
};

} // namespace

TEST_F(VideosTest, TheDaysFirstGiftIsDiamondsAndEachVideoPaysOnce) {
    const auto watchGift = [&] {
        watch(VideoWatchPos::HaoLiEveryDayVideo);
        answer("OnSuccess");
        answer("OnSuccess");
    };
    watchGift();
    EXPECT_EQ(held(ZuanShi), 30);
    watchGift();
    watchGift();
    EXPECT_EQ(held(ZuanShi), 30);
    EXPECT_EQ(held(JinBi), 6000);
    EXPECT_EQ(data.curHaoLiEveryDayShowCnt, 3);
    EXPECT_EQ(LPlayerUtils::GetInt("curHaoLiEveryDayShowCnt", 0), 3) << "kept as rewards of the price table write it";

    now += std::chrono::hours(12);
    EXPECT_EQ(data.curHaoLiEveryDayShowCnt, 0);
    watchGift();
    EXPECT_EQ(held(ZuanShi), 60);
}

TEST_F(VideosTest, TheLoginVideoBringsStaminaToo) {
    watch(VideoWatchPos::LoginVideo);
    answer("OnSuccess");
    EXPECT_TRUE(data.isLookSuccess);
    EXPECT_EQ(EnargyManager::self->CurEnargy(), 70);
    EXPECT_EQ(held(JinBi), 2000);
    EXPECT_TRUE(panels().IsOpen(EnumUIType::PanelGetNew));
}

TEST_F(VideosTest, AVideoPaysTooWhenItsPageHasGone) {
    finishLoading();
    SavePlayer& hero = data._savePlayers[0];
    hero.level = 5;
    const auto watchAndLeave = [&](EnumUIType page, const std::string& button) {
        panels().CloseUIAll();
        panels().OpenUI(page);
        run(0.5);
        tap(page, button);
        panels().CloseUIAll();
        answer("OnSuccess");
    };
    watchAndLeave(EnumUIType::PanelWeapon, "obj_video");
    EXPECT_EQ(hero.saveWeapons[0].weaponLevel, 2);
    watchAndLeave(EnumUIType::PanelSkill_New, "obj_video");
    EXPECT_EQ(hero.saveSkills[0].skillLevel, 2);
    data.curPlayerI = 3;
    watchAndLeave(EnumUIType::Panelrole_shiyong, "obj_Video");
    EXPECT_EQ(data.TryPlayerId, 3);
}

TEST_F(VideosTest, AFailedVideoSaysWhyAndPaysNothing) {
    watch(VideoWatchPos::LackOfCoinVideo);
    answer("OnLimit");
    EXPECT_FALSE(data.isLookSuccess);
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(held(JinBi), 0);
    EXPECT_EQ(data.curCoinVideoShowCnt, 0);
    frames(2);
    EXPECT_EQ(data.panelShowTips->object().inChildren<Text>()->text, "今天视频播放次数已达到最大值，请明天再看！");
}

TEST_F(VideosTest, SoundComesBackWhateverTheVideoDoes) {
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"watched", [&] { answer("OnSuccess"); }},
        {"refused", [&] { answer("OnNoData"); }},
        {"closed without an answer", [&] { world.setPaused(true), world.setPaused(false); }},
        {"never shown", [&] { frames(610, 0.1); }},
    };
    for (const auto& [how, end] : ends) {
        watch(VideoWatchPos::LackOfCoinVideo);
        EXPECT_FALSE(hasSound()) << how;
        end();
        EXPECT_TRUE(hasSound()) << how;
    }

    watch(VideoWatchPos::LackOfCoinVideo);
    answer("OnSuccess");
    frames(300, 0.1);
    watch(VideoWatchPos::LackOfCoinVideo);
    const std::string running = receiver;
    watch(VideoWatchPos::LackOfCoinVideo);
    answer("OnPlaying");
    frames(310, 0.1);
    EXPECT_FALSE(hasSound()) << "in the middle of a video, a minute after another one began";
    JavaBridge::Send(running, "OnSuccess", "1");
    EXPECT_TRUE(hasSound());

    SoundManager::self->SetAllSoundStop();
    watch(VideoWatchPos::LackOfCoinVideo);
    answer("OnSuccess");
    EXPECT_FALSE(hasSound()) << "the player had switched it off";
}
