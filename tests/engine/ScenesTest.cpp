/*
 * Checks scene changes: when objects are created, enabled, disabled and destroyed, which of them
 * stay, and what a waiting sequence learns. The fixture writes small scene files, whose Crier
 * components add each callback to the shared list `calls`. A requested scene replaces the old one
 * only when the frame ends, so the tests run a frame after each load before they look.
 */
#include "Folder.h"
#include "Game.h"

namespace {

// Global because the criers are made from scene files and can't be handed a reference. The fixture
// empties it for each test.
std::vector<std::string> calls;

class Crier : public Component {
public:
    std::string dropping; ///< an object it leaves behind when it goes
    FIELDS(Crier, dropping)

    void onCreate() override { calls.push_back("+" + object().name); }
    void onEnable() override { calls.push_back("on " + object().name); }
    void onDisable() override { calls.push_back("off " + object().name); }
    void onDestroy() override {
        calls.push_back("-" + object().name);
        // An object born while its scene is being torn down must not slip into the next one.
        if (!dropping.empty()) SceneObject::create(dropping);
    }
};

const Registered<Crier> registeredCrier;

// Folder comes first among the bases, so its `path` exists when the constructor of Game is given
// it.
class ScenesTest : protected Folder, public Game {
protected:
    ScenesTest() : Game({.assets = path}) {
        calls.clear();
        write("scenes/Menu.json",
              R"({ "B": { "Crier": {} }, "A": { "Crier": {}, "children": { "a": { "Crier": {} } } } })");
        write("scenes/Stage.json", R"({ "Floor": { "Crier": { "dropping": "Dust" } } })");
        write("scenes/Clear.json", "{}");
    }
    void load(const std::string& name) {
        world.scenes.load(name);
        frames(1);
    }
    std::vector<std::string> roots() const {
        std::vector<std::string> names;
        for (const SceneObject* one : world.objects.roots()) names.push_back(one->name);
        return names;
    }
};

using Names = std::vector<std::string>;

// The name is taken by value: a coroutine keeps its own copy of it, while a reference could dangle
// after the first wait.
Sequence waitForScene(std::string name, bool* came, int* left) {
    SceneLoad load = world().scenes.load(name);
    *came = co_await load;
    *left = static_cast<int>(calls.size());
}

} // namespace

TEST_F(ScenesTest, EverySceneBeginsWithTimeRunning) {
    world.clock.setScale(0.3);
    world.clock.pause();
    // Paused twice, to show that a scene change clears all pauses and not just one.
    world.clock.pause();
    load("Menu");
    EXPECT_EQ(world.clock.scale(), 1);
}

TEST_F(ScenesTest, ObjectsComeInTheOrderOfTheFileAndGoAsAWhole) {
    load("Menu");
    // B comes before A as in the file, parents before children, and all are created before the
    // first is enabled.
    EXPECT_EQ(calls, (Names{"+B", "+A", "+a", "on B", "on A", "on a"}));
    const Ref<SceneObject> old = world.objects.find("A/a");
    calls.clear();
    SceneObject& late = SceneObject::create("late");
    late.add<Crier>();
    // Drops the notes of late's own creation, so that the list below holds the change alone.
    calls.clear();
    world.scenes.load("Stage");
    EXPECT_TRUE(old->isActive()) << "until the frame ends";
    frames(1);
    // The whole old scene is switched off before any of it is destroyed, and the new one is
    // created only after that.
    EXPECT_EQ(calls, (Names{"off B", "off A", "off a", "off late", "-B", "-A", "-a", "-late", "+Floor", "on Floor"}));
    EXPECT_FALSE(old);
    EXPECT_EQ(world.scenes.current(), "Stage");
    EXPECT_EQ(roots(), Names{"Floor"});
}

TEST_F(ScenesTest, KeptObjectsStayUnlessTheyHangBelowTheScene) {
    load("Menu");
    SceneObject& pool = SceneObject::create("pool");
    pool.keepAcrossScenes();
    const Ref<SceneObject> pooled = SceneObject::create("pooled", &pool);
    const Ref<SceneObject> lost = SceneObject::create("lost");
    lost->keepAcrossScenes();
    // The mark to stay counts for roots: hung below A, this one goes with A, while "pooled" stays
    // with its kept parent.
    lost->setParent(world.objects.find("A").get());
    load("Clear");
    EXPECT_EQ(roots(), Names{"pool"});
    EXPECT_TRUE(pooled);
    EXPECT_FALSE(lost);
}

TEST_F(ScenesTest, ASequenceHearsWhetherTheSceneCame) {
    SceneObject& host = SceneObject::create("host");
    // Without this the change would destroy the host, and its waiting sequence with it.
    host.keepAcrossScenes();
    bool came = false;
    int callsBefore = 0;
    host.add<Probe>().run(waitForScene("Menu", &came, &callsBefore));
    frames(2);
    EXPECT_TRUE(came);
    // Three creations and three enablings from Menu.
    EXPECT_EQ(callsBefore, 6) << "after all creation and enabling callbacks";

    expectFault("there is no scene \"Nowhere\"");
    host.get<Probe>()->run(waitForScene("Nowhere", &came, &callsBefore));
    frames(2);
    EXPECT_FALSE(came);
    // A load that fails leaves the current scene and its objects untouched.
    EXPECT_EQ(world.scenes.current(), "Menu");
    EXPECT_EQ(roots(), (Names{"host", "B", "A"}));
}

TEST_F(ScenesTest, ManyChangesLeaveNothingBehind) {
    for (int i = 0; i < 10; ++i) {
        load("Stage");
        load("Menu");
    }
    // Each leaving of Stage drops a "Dust"; ten of them would stand here if they outlived the
    // change.
    EXPECT_EQ(roots(), (Names{"B", "A"})) << "what the last callbacks drop goes too";
    load("Clear");
    EXPECT_TRUE(roots().empty());
    // The first letter tells the notes apart, as "on" and "off" both begin with 'o'. Equal counts
    // mean that whatever was created was also destroyed.
    EXPECT_EQ(std::ranges::count_if(calls, [](const std::string& one) { return one[0] == '+'; }),
              std::ranges::count_if(calls, [](const std::string& one) { return one[0] == '-'; }));
}
