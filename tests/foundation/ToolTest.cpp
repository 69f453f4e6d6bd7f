#include "Game.h"

#include "foundation/CoroutineController.h"
#include "foundation/DebugUtil.h"
#include "foundation/MyBezier.h"
#include "foundation/TimeScale.h"
#include "foundation/Tool.h"

#include <set>

namespace {

class ToolTest : public Game {
protected:
    int runs = 0;

    void delay(double seconds, bool realTime, Component& host = CoroutineController::mInstance()) {
        Tool::SetCoroutine(
            host, [this] { ++runs; }, seconds, realTime);
    }
};

class Register : public Singleton<Register> {
public:
    int entries = 0;

protected:
    void Init() override { mInstance().entries += 1; }
};

} // namespace

TEST_F(ToolTest, NoDelayIsAFrameOfGameTimeAndNothingOfRealTime) {
    delay(0, true);
    EXPECT_EQ(runs, 1);
    delay(0, false);
    EXPECT_EQ(runs, 1);
    frames(1);
    EXPECT_EQ(runs, 2);
}

TEST_F(ToolTest, APauseHoldsDelaysInGameTimeOnly) {
    TimeScale::SetPause(true);
    TimeScale::SetPause(true);
    delay(0.1, false);
    delay(0.1, true);
    run(0.2);
    EXPECT_EQ(runs, 1);
    TimeScale::SetPause(false);
    EXPECT_TRUE(TimeScale::GetCurIsPause());
    TimeScale::SetPause(false);
    TimeScale::SetPause(false);
    run(0.2);
    EXPECT_EQ(runs, 2);
}

TEST_F(ToolTest, ADelayedActionIsDroppedWithItsHostAndKeptOnThePersistentOne) {
    Probe& host = SceneObject::create("host").add<Probe>();
    delay(0.1, false, host);
    delay(0.1, false);
    host.object().hide();
    delay(0, true, host);
    run(0.2);
    EXPECT_EQ(runs, 1);
    EXPECT_EQ(&CoroutineController::mInstance(), &CoroutineController::mInstance());
}

TEST_F(ToolTest, ASingletonBeginsOnceInEachWorld) {
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Register::mInstance().entries, 1);
    ++Register::mInstance().entries;
    TearDown();
    World another;
    EXPECT_EQ(Register::mInstance().entries, 1);
}

TEST_F(ToolTest, ALogLineHasItsTimeItsLevelAndOnRequestItsPlace) {
    world.clock.setCalendar([] { return *parseLocalTime("2026-03-01 18:05:00"); });
    DebugUtil::Info("ready");
    EXPECT_EQ(lines.back(), "2026-03-01 18:05:00 [INFO]: ready\n");
    DebugUtil::Warning("low", true);
    EXPECT_TRUE(wrote("[WARNING]: low\nToolTest_ALogLineHasItsTimeItsLevelAndOnRequestItsPlace_Test.TestBody()\n"
                      "源文件：ToolTest.cpp,行号："));
    DebugUtil::CurrentLogLevels() = static_cast<int>(E_LogLevel::ERROR);
    DebugUtil::Info("unseen");
    EXPECT_FALSE(wrote("unseen"));
}

TEST_F(ToolTest, SmallHelpers) {
    EXPECT_EQ(Tool::GetSubString("Effects/Fire/Spark", "/"), "Spark");
    EXPECT_EQ(Tool::GetSubString("Spark", "/"), "Spark");
    EXPECT_FLOAT_EQ(Tool::GetAngleToRadian(180), 3.14159265F);
    EXPECT_FLOAT_EQ(Tool::GetRadianToAngle(Tool::GetAngleToRadian(30)), 30);
    std::set<int> numbers;
    for (int i = 0; i < 200; ++i) numbers.insert(Tool::GetAddRandom(2));
    EXPECT_EQ(*numbers.begin(), 2);
    EXPECT_EQ(*numbers.rbegin(), 11);
    EXPECT_EQ(Tool::GetAddRandom(1), 1);

    SceneObject& parent = SceneObject::create("parent");
    parent.setPosition({1, 2, 3});
    SceneObject& child = SceneObject::create("child", &parent);
    Tool::SetLocalPositionZ(child, 4);
    EXPECT_EQ(child.position(), Vec3(1, 2, 7));

    int runs = 0;
    Tool::SetCheckEfficiency([&] { ++runs; }, 3);
    EXPECT_EQ(runs, 3);
    EXPECT_TRUE(wrote("效率检测0"));

    std::vector<Ref<SceneObject>> points;
    for (const Vec3 at : {Vec3(0), Vec3(0, 4, 2), Vec3(0, 0, 4)}) {
        points.push_back(SceneObject::create("point"));
        points.back()->setPosition(at);
    }
    const auto curve = MyBezier::GetBezier(points);
    EXPECT_EQ(curve[0], Vec3(0));
    EXPECT_EQ(curve[5], Vec3(0, 2, 2));
    EXPECT_EQ(curve[10], Vec3(0, 0, 4));
}
