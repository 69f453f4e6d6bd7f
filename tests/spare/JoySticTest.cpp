#include "spare/JoyStic.h"
#include "foundation/EventTrgListen.h"
#include "hud/Fight.h"

using JoySticTest = Fight;

TEST_F(JoySticTest, ADraggedKnobSteersUntilItIsHomeAgain) {
    hud().controlPad[0]->hide();
    const auto direction = [&] { return hero().bePointMoveRight - hero().bePointMoveLeft; };
    SceneObject& knob = SceneObject::create("Knob");
    JoyStic& stick = knob.add<JoyStic>();
    const auto pull = [&](Vec2 movement) {
        EventTrgListen::Get(knob)->onDragCall(knob, movement);
        frames(1);
    };
    pull({-200, 0});
    EXPECT_EQ(direction(), -1);
    EXPECT_NEAR(knob.localPosition().x, -stick.MoveMaxDistance, 0.01);
    pull({100, 0});
    EXPECT_EQ(direction(), 1);
    stick.MiouseDown();
    frames(1);
    EXPECT_EQ(direction(), 0);
}
