#include "Game.h"

#include "engine/effects/Tweens.h"

namespace {
class TweensTest : public Game {
protected:
    SceneObject& box = SceneObject::create("box");
};
} // namespace

TEST_F(TweensTest, TwoAxesRunSideBySideAndEndExactly) {
    tweenMove(box, Axis::Y, 0.3F, 0.5);
    tweenMove(box, Axis::Z, 7.7F, 1).ease(Ease::Linear);
    run(0.5);
    EXPECT_NEAR(box.position().z, 3.85F, 0.2F);
    run(1);
    EXPECT_EQ(box.position(), Vec3(0, 0.3F, 7.7F));
}
