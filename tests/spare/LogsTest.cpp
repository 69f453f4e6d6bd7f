#include "Folder.h"
#include "sdk/LCorvalin.h"
#include "sdk/LLogPage.h"
#include "sdk/Phone.h"
#include "spare/LStepLoggerManager.h"
#include "spare/LUILogCollect.h"

TEST_F(Phone, CrashesReachTheServiceOnceItTakesThem) {
    LCorvalin::Instance()->chanelId = "9000001";
    SceneObject::create("Errors").add<LUILogCollect>();
    Log::setGameLines(true);
    for (const bool takesThem : {true, false}) {
        LLogPageManager::isNewSDK = takesThem;
        Log::error("AndroidJavaException {}", takesThem);
        Log::error("something else");
    }
    EXPECT_EQ(calls(), std::vector<std::string>{"recordErrorLog AndroidJavaException true"});
}

namespace {
class DevelopersComputer : protected Folder, public Started {
protected:
    DevelopersComputer() : Started({}, {.preferences = path / "progress.db"}) {}
};
} // namespace

TEST_F(DevelopersComputer, FindsErrorsInAFile) {
    const std::filesystem::path folder = LUILogCollect::Folder();
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "log.txt") << "of an earlier installation";
    SceneObject::create("Errors").add<LUILogCollect>();
    Log::setGameLines(true);
    Log::info("fine");
    Log::warning("not quite fine");
    Log::error("broken");
    Log::warning("NullReferenceException");
    EXPECT_TRUE(std::filesystem::exists(folder / "log_back_0.txt"));
    std::ifstream file(folder / "log.txt");
    const std::string text(std::istreambuf_iterator<char>(file), {});
    EXPECT_TRUE(text.starts_with("broken--------------")) << text;
    EXPECT_NE(text.find("NullReferenceException"), std::string::npos);
}

namespace {
class PackedGame : protected Folder, public Game {
protected:
    PackedGame() : Game({.assets = path}) {}
};
} // namespace

TEST_F(PackedGame, KnowsWhoPackedItAndWhichStepsWereReached) {
    LStepLoggerManager& steps = LStepLoggerManager::Instance();
    const auto read = [&] {
        steps.ReadConfig();
        return steps.appId + " " + steps.channelId;
    };
    EXPECT_EQ(read(), "-1 0");
    write("qmsdk_res/config.txt", "qm_channelid\n\nother=1\r\nqm_appid=12\\34=5\r\n");
    EXPECT_EQ(read(), "1234 0");
    write("cha.chg", "gameId=7\nchannelId=0000843");
    EXPECT_EQ(read(), "7 0000843");

    steps.SendStep(4);
    EXPECT_FALSE(steps.IsStepSend(4));
    steps.SaveStepSaved(4);
    EXPECT_TRUE(steps.IsStepSend(4));
    EXPECT_FALSE(steps.IsStepSend(3));
    steps.version = 1;
    EXPECT_FALSE(steps.IsStepSend(4)) << "a new version begins anew";
}
