#include "Started.h"

/// Whatever a player taps, drags and types, in whatever order, the game goes on without a fault.
TEST_F(Started, WildTappingBreaksNothing) {
    Random chance(7);
    const Vec2 screen = world.input->screenSize();
    const auto anywhere = [&] { return Vec2(chance.real(0, screen.x), chance.real(0, screen.y)); };
    for (int i = 0; i < 1500; ++i) {
        const int finger = chance.whole(0, 1);
        switch (chance.whole(0, 11)) {
        case 0: world.input->press(Key::Back); break;
        case 1: world.input->release(Key::Back); break;
        case 2: world.input->press(Key::Home); break;
        case 3: world.input->release(Key::Home); break;
        case 4: world.input->breakTouches(); break;
        case 5: world.input->resize({chance.whole(600, 2400), chance.whole(400, 1200)}); break;
        case 6: world.input->type("好\b\n"); break;
        case 7: world.setPaused(chance.whole(0, 1)); break;
        default: world.input->touch(finger, anywhere()); break;
        }
        frames(chance.whole(1, 8), chance.real(0.001F, 0.12F));
        if (chance.whole(0, 2)) world.input->lift(finger);
    }
    EXPECT_FALSE(panels().dicOpenUIs.empty());
}
