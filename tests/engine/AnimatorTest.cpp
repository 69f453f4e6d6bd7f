#include "Game.h"

#include "engine/animation/Animator.h"

#include <nlohmann/json.hpp>

namespace {

using Order = std::vector<std::string>;

Order calls;
/// What a test does inside a callback, by its name as it stands in `calls`.
std::map<std::string, std::function<void(Animator&)>> inside;

/// Writes down its callbacks, with the state in which it had them.
class Tracer : public StateBehaviour {
public:
    std::string tag;
    int entries = 0;

    void onEnter(Animator& animator, const StateInfo& state) override {
        ++entries;
        note("+", animator, state);
    }
    void onFrame(Animator& animator, const StateInfo& state) override { note("", animator, state); }
    void onExit(Animator& animator, const StateInfo& state) override { note("-", animator, state); }

private:
    void note(const char* sign, Animator& animator, const StateInfo& state) {
        const std::string call = sign + std::string(state.name) + tag;
        calls.push_back(call);
        if (const auto found = inside.find(call); found != inside.end()) found->second(animator);
        if (entries > 100) calls.clear(); // touches the object after whatever the test did to it
    }

    FIELDS(Tracer, tag)
};

class OtherTracer : public Tracer {};

const RegisteredBehaviour<Tracer, OtherTracer> registered;

class AnimatorTest : public Game {
protected:
    AnimatorTest() {
        calls.clear();
        inside.clear();
    }

    /// Idle and Walk, an attack group, and a wind-up that blends into its blow.
    Asset<AnimatorGraph> graph = AnimatorGraph::read("fighter", Json::parse(R"({
        "parameters": { "StateI": 0, "Forward": 0.5, "BeAngry": false, "Fall": "trigger" },
        "states": {
            "Idle": { "length": 0.1, "behaviour": "Tracer" },
            "Walk": { "length": 0.1, "behaviour": "Tracer", "when": { "StateI": 2 } },
            "Down": { "length": 0.1, "behaviour": "Tracer", "when": { "Fall": true }, "next": { "Idle": { "time": 1 } } },
            "Attacks": { "behaviour": "Tracer", "next": { "Idle": { "BeAngry": true } }, "states": {
                "Attack0": { "length": 0.1 },
                "Attack1": { "length": 0.1 } } },
            "Pre": { "length": 0.1, "behaviour": "Tracer", "next": { "Blow": { "time": 0.4, "blend": 0.02 } } },
            "Blow": { "length": 0.1, "behaviour": "Tracer", "next": { "Idle": { "time": 2 } } }
        } })"));

    SceneObject& body = SceneObject::create("body");
    Animator& animator = body.add<Animator>();

    /// Runs a frame and tells what was called in it.
    Order step(double seconds = 0.02) {
        calls.clear();
        frames(1, seconds);
        return calls;
    }
    void begin(const char* state) {
        animator.setGraph(graph);
        animator.play(state);
        step();
    }
};

} // namespace

TEST_F(AnimatorTest, EntersThenRunsThenLeavesAndCountsTimeOn) {
    animator.setGraph(graph);
    EXPECT_EQ(animator.state().name, "");
    EXPECT_EQ(step(), Order{"+Idle"}) << "no frame in the step that enters";
    EXPECT_EQ(animator.state().time, 0);
    for (int i = 0; i < 8; ++i) EXPECT_EQ(step(), Order{"Idle"});
    EXPECT_NEAR(animator.state().time, 1.6, 1e-9) << "a one-shot counts on past 1";
    animator.set("StateI", 2);
    EXPECT_EQ(step(), (Order{"Idle", "-Idle", "+Walk"}));
    EXPECT_EQ(step(), Order{"Walk"}) << "a transition from any state never re-enters the one that runs";
}

TEST_F(AnimatorTest, PlayLeavesARunningStateAloneAndReplayDoesNot) {
    begin("Idle");
    step();
    animator.play("Idle");
    EXPECT_EQ(step(), Order{"Idle"});
    animator.replay("Idle");
    EXPECT_EQ(animator.state().time > 0, true) << "the old one until the step";
    EXPECT_EQ(step(), (Order{"-Idle", "+Idle"}));
    EXPECT_EQ(animator.state().time, 0);
    animator.play("Walk");
    animator.play("Attack", 1);
    EXPECT_EQ(step(), (Order{"-Idle", "+Attack1"})) << "the last one asked for wins";
}

TEST_F(AnimatorTest, ABlendRunsBothStatesAtLeastOnce) {
    begin("Pre");
    EXPECT_EQ(step(1.0 / 30), Order{"Pre"});
    EXPECT_EQ(step(1.0 / 30), (Order{"Pre", "+Blow"}));
    EXPECT_TRUE(animator.state().is("Pre"));
    EXPECT_EQ(step(1.0 / 30), (Order{"Pre", "Blow", "-Pre"}));
    EXPECT_TRUE(animator.state().is("Blow"));
    EXPECT_EQ(step(1.0 / 30), Order{"Blow"});
}
