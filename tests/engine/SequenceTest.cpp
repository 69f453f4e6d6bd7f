/*
 * Checks coroutine sequences and delayed calls that run on a component: which frame each step
 * falls in, what ends them, and how failures and pauses reach them. A sequence runs at once up to
 * its first wait and is then resumed by the world's frames. Steps are logged as "what@frame", so a
 * single comparison covers both order and timing.
 */
#include "Game.h"

namespace {

class SequenceTest : public Game {
protected:
    std::vector<std::string> log;
    Probe& host = SceneObject::create("host").add<Probe>();

    void note(const std::string& what) { log.push_back(what + "@" + std::to_string(world.clock.frame())); }

    Sequence steps() {
        note("begin");
        co_await nextFrame();
        note("next");
        co_await seconds(0);
        note("zero");
        co_await seconds(0.1);
        note("tenth");
    }
    Sequence inner(int frames) {
        for (int i = 0; i < frames; ++i) co_await nextFrame();
        note("inner");
    }
    Sequence middle() {
        co_await inner(1);
        co_await inner(2);
        note("middle");
    }
    Sequence outer() {
        co_await middle();
        note("outer");
    }
    Sequence destroyHost() {
        co_await nextFrame();
        // The host is gone from here on, yet this step runs on to its next co_await, where the
        // sequence ends.
        host.object().destroy();
        host.object().hide();
        SceneObject::create("opened");
        note("opened");
        co_await nextFrame();
        note("never");
    }
    Sequence busyUntilHidden(bool* busy) {
        // Lives in the coroutine's frame, so its destructor shows the moment when the sequence is
        // let go, be it by hiding, by an end or by a throw.
        struct Busy {
            bool& flag;
            explicit Busy(bool& itsFlag) : flag(itsFlag) { flag = true; }
            ~Busy() { flag = false; }
        };
        const Busy held(*busy);
        co_await nextFrame();
        host.object().hide();
        EXPECT_TRUE(*busy) << "the step runs on";
        throw std::runtime_error("stumbled on the way out");
    }
    Sequence waitFor(bool* flag) {
        co_await ::until([flag] { return *flag; });
        note("flag");
        throw std::runtime_error("lost the thread");
    }
};

using Log_ = std::vector<std::string>;

} // namespace

TEST_F(SequenceTest, WaitsTakeTheFramesTheyShould) {
    frames(1);
    host.run(steps());
    frames(10);
    // Even seconds(0) takes one frame. The 0.1 s take five frames of 0.02 s, from frame 3 to 8.
    EXPECT_EQ(log, (Log_{"begin@1", "next@2", "zero@3", "tenth@8"}));
}

TEST_F(SequenceTest, AnAwaitedSequenceEndsInTheFrameOfItsLastStep) {
    host.run(outer());
    frames(5);
    // Awaiting costs no frame of its own: when the last inner step is done in frame 3, middle and
    // outer finish in that same frame.
    EXPECT_EQ(log, (Log_{"inner@1", "inner@3", "middle@3", "outer@3"}));
}

TEST_F(SequenceTest, HidingTheHostEndsItAndSwitchingTheComponentOffDoesNot) {
    host.run(steps());
    host.setEnabled(false);
    frames(2);
    // "begin", "next" and "zero": the sequence went on although its component was off.
    EXPECT_EQ(log.size(), 3U);
    host.object().hide();
    // Showing the host again doesn't bring back a sequence that hiding has ended.
    host.object().show();
    frames(10);
    EXPECT_EQ(log.size(), 3U);
    host.object().hide();
    host.run(steps());
    EXPECT_EQ(log.size(), 3U) << "nothing starts on an inactive host";
}

TEST_F(SequenceTest, AStepThatDestroysItsHostRunsOnToItsNextWait) {
    host.run(destroyHost());
    frames(3);
    EXPECT_EQ(log, Log_{"opened@1"});
    EXPECT_TRUE(world.objects.find("opened"));
}

TEST_F(SequenceTest, WhatItHoldsIsLetGoWhenItEnds) {
    bool busy = false;
    host.run(busyUntilHidden(&busy));
    // True before any frame has run, because run() itself carries out the first step.
    EXPECT_TRUE(busy);
    host.object().hide();
    EXPECT_FALSE(busy) << "at once, not in a later frame";
    host.object().show();
    // This time the sequence hides its own host, so it can't be destroyed in the middle of the
    // step; it is let go once the throw has left it.
    host.run(busyUntilHidden(&busy));
    expectFault("host: Probe.sequence: stumbled on the way out");
    frames(1);
    EXPECT_FALSE(busy);
}

TEST_F(SequenceTest, AConditionIsAskedEachFrameAndAFailureIsReported) {
    bool flag = false;
    host.run(waitFor(&flag));
    frames(2);
    flag = true;
    expectFault("host: Probe.sequence: lost the thread");
    frames(1);
    // The flag is set after frame 2 and first seen in frame 3.
    EXPECT_EQ(log, Log_{"flag@3"});
}

TEST_F(SequenceTest, PausesHoldGameSecondsOnly) {
    int game = 0, real = 0;
    host.callLater(0.1, [&] { ++game; });
    struct Waits {
        // A static function with a parameter, not a capturing lambda: the coroutine copies its
        // parameters, whereas captures would die with the lambda object.
        static Sequence real(int* count) {
            co_await realSeconds(0.1);
            ++*count;
        }
    };
    host.run(Waits::real(&real));
    world.clock.pause();
    // Twice the waiting time: the real wait ends, while the game's clock stands still and the
    // delayed call isn't due.
    run(0.2);
    EXPECT_EQ(real, 1);
    EXPECT_EQ(game, 0);
    world.clock.resume();
    host.object().hide();
    run(0.2);
    EXPECT_EQ(game, 1) << "a delayed call survives hiding";
}

TEST_F(SequenceTest, OfTheDelayedCallsDueInAFrameTheEarliestComesFirst) {
    std::string order;
    host.callLater(0.09, [&] { order += "c"; });
    host.callLater(0.05, [&] {
        order += "a";
        // Due at once, but asked for during the calls of this frame, so it waits for the next one.
        host.callLater(0, [&] { order += "d"; });
    });
    host.callLater(0.05, [&] { order += "b"; });
    frames(1, 0.1);
    // All three are due in this one long frame. They run by due time, 0.05 before 0.09, and equal
    // times in the order they were asked for.
    EXPECT_EQ(order, "abc");
    frames(1, 0.1);
    EXPECT_EQ(order, "abcd");
}

TEST_F(SequenceTest, TheTimeScaleHasOneOwner) {
    Clock& clock = world.clock;
    clock.setScale(0.6);
    clock.pause();
    // Set during a pause, the new scale is kept but shows only after resuming, when it has
    // replaced 0.6.
    clock.setScale(1);
    EXPECT_EQ(clock.scale(), 0);
    clock.resume();
    EXPECT_EQ(clock.scale(), 1);
    // Pauses are counted: three need three resumes. The fourth resume below is one too many and
    // changes nothing.
    for (int i = 0; i < 3; ++i) clock.pause();
    clock.resume();
    clock.resume();
    EXPECT_EQ(clock.scale(), 0);
    clock.resume();
    clock.resume();
    EXPECT_EQ(clock.scale(), 1);
}
