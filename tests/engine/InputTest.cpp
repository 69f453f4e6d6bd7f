#include "Game.h"

#include "engine/input/Input.h"

namespace {
using Phase = Finger::Phase;
class InputTest : public Game {
protected:
    Input& input = *world.input;
    Phase phase(int finger) const {
        EXPECT_TRUE(input.finger(finger));
        return input.finger(finger)->phase;
    }
};
} // namespace

TEST_F(InputTest, AFingerGoesThroughItsPhases) {
    input.touch(3, {10, 10});
    EXPECT_TRUE(input.fingers().empty()) << "counts from the next frame on";
    frames(1);
    EXPECT_EQ(phase(3), Phase::Began);
    frames(1);
    EXPECT_EQ(phase(3), Phase::Held);
    input.touch(3, {12, 10});
    input.touch(3, {15, 10});
    input.touch(Input::Mouse, {0, 0});
    frames(1);
    EXPECT_EQ(phase(3), Phase::Moved);
    EXPECT_EQ(input.finger(3)->movement, Vec2(5, 0));
    EXPECT_EQ(phase(Input::Mouse), Phase::Began);
    input.lift(3);
    frames(1);
    EXPECT_EQ(phase(3), Phase::Ended);
    frames(1);
    EXPECT_EQ(input.fingers().size(), 1U);
}

TEST_F(InputTest, WhatIsQuickerThanAFrameIsStillSeenToBeginAndToEnd) {
    input.touch(0, {1, 1});
    input.lift(0);
    input.touch(0, {2, 2});
    input.press(Key::Back);
    input.release(Key::Back);
    frames(1);
    EXPECT_EQ(phase(0), Phase::Began);
    EXPECT_TRUE(input.wentDown(Key::Back) && input.isHeld(Key::Back));
    frames(1);
    EXPECT_EQ(phase(0), Phase::Ended);
    EXPECT_TRUE(input.wentUp(Key::Back) && !input.isHeld(Key::Back));
    frames(1);
    EXPECT_EQ(phase(0), Phase::Began);
    EXPECT_EQ(input.finger(0)->position, Vec2(2, 2));
    EXPECT_FALSE(input.wentDown(Key::Back) || input.wentUp(Key::Back));
}
