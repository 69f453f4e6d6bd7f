#include "Game.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasScaler.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"
#include "engine/canvas/ScrollView.h"
#include "engine/input/Input.h"

namespace {

using Heard = std::vector<std::string>;

/// Notes what reaches its object.
class Ear : public Component {
public:
    Heard* heard = nullptr;
    std::function<void()> act; ///< when it is pressed

    void onPointerDown(PointerEvent&) override {
        note("down");
        if (act) act();
    }
    void onPointerUp(PointerEvent&) override { note("up"); }
    void onClick(PointerEvent&) override { note("click"); }

protected:
    void note(const std::string& what) { heard->push_back(object().name + "." + what); }
};

class DragEar : public Ear {
public:
    void onDragStart(PointerEvent&) override { note("start"); }
    void onDrag(PointerEvent&) override { note("drag"); }
    void onDragEnd(PointerEvent&) override { note("end"); }
};

class CanvasTest : public Game {
protected:
    CanvasTest() {
        world.input->resize({960, 540}); // a reference unit is a pixel
        frames(1);
    }

    Heard heard;
    SceneObject& canvas = makeCanvas();

    static SceneObject& makeCanvas() {
        SceneObject& made = SceneObject::create("Canvas");
        made.add<Rect>();
        made.add<Canvas>();
        made.add<CanvasScaler>();
        return made;
    }
    /// A plate with its middle at a point of the screen.
    SceneObject& plate(const std::string& name, Vec2 at, Vec2 size, SceneObject* parent = nullptr) {
        SceneObject& made = SceneObject::create(name, parent ? parent : &canvas);
        made.add<Rect>().setSize(size);
        made.setPosition(world.interface->toWorld(at));
        made.add<Image>();
        return made;
    }
    template <class T = Ear>
    T& button(const std::string& name, Vec2 at, Vec2 size, SceneObject* parent = nullptr) {
        T& ear = plate(name, at, size, parent).add<T>();
        ear.heard = &heard;
        return ear;
    }

    /// One finger over the given points, a frame each, then lifted.
    void swipe(const std::vector<Vec2>& points) {
        for (const Vec2 point : points) {
            world.input->touch(0, point);
            frames(1);
        }
        world.input->lift(0);
        frames(1);
    }
};

} // namespace

TEST_F(CanvasTest, ATapReachesTheTopmostOfTwoButtons) {
    button("low", {300, 200}, {100, 100});
    button("high", {350, 200}, {100, 100});
    swipe({{340, 200}});
    EXPECT_EQ(heard, (Heard{"high.down", "high.up", "high.click"}));
}
