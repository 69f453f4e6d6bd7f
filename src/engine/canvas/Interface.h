#pragma once
#include "engine/canvas/CanvasPart.h"
#include "engine/canvas/PointerEvent.h"

#include <array>
#include <vector>

class Canvas;
class InputField;
struct Finger;

/// All canvases together: what shows on them, what lies under a finger, and who hears of it.
///
/// An event goes from the topmost element under the finger that takes input to the nearest object, itself or above,
/// that handles this kind of event, and to every component there that does. Who hears of a press, its release, its
/// click and its drag is settled when the finger comes down, whatever opens or moves until it is lifted; what is hidden
/// hears nothing meanwhile.
///
/// Where drags are handled, one begins as the finger moves; over what can be clicked, only when it slips farther than a
/// trembling thumb, and then there is no click. Otherwise the click comes when the finger is lifted on the control or
/// close to where it came down, unless something has covered the control since.
///
/// The second tap of a double tap is meant for the control that the first one has clicked. If something else lies there
/// by now, which nobody can have seen yet, it is for nobody.
class Interface {
public:
    static constexpr Vec3 Center{0, 500, 0}; ///< where canvases that fill the screen stand
    static constexpr float UnitsHigh = 20;   ///< what the interface camera shows of the world; it looks along +z

    /// The one switch for all interface input. Switched off, it lets go of what is held: that hears of the release or
    /// the drag's end, but of no click.
    void setInputOn(bool on) { inputOn_ = on; }
    bool isInputOn() const { return inputOn_; }

    /// Everything under a point of the screen that takes input, topmost first.
    std::vector<SceneObject*> under(Vec2 screenPoint);
    /// Told of every click after its control has heard it.
    std::function<void(const SceneObject& control)> clicked;
    /// Sends a click to what handles clicks on this very object; false when nothing does.
    bool click(SceneObject& object, PointerEvent& event);
    /// Whether who comes down there now taps for the second time at what has gone since the first.
    bool isStraySecondTap(Vec2 screenPoint);
    /// Whether a finger is on this object or something below it, and has not begun to drag.
    bool isPressed(const SceneObject& object) const;

    /// What a finger came down on last, until one comes down elsewhere.
    Ref<SceneObject> selected() const { return selected_; }

    /// A point of the screen on the canvas, in world units, and the other way.
    Vec3 toWorld(Vec2 screenPoint) const;
    Vec2 toScreen(Vec3 worldPoint) const;

    /// Everything that shows on the canvases now, the lowest first; good until the next call.
    const std::vector<CanvasElement>& elements();

    /// The field that is being typed into; a platform shows its keyboard for it.
    Ref<InputField> typingField() const { return typingField_; }
    void setTypingField(Ref<InputField> field);

private:
    friend class Canvas;
    friend class World;

    enum Kind : int { Down, Up, Click, Enter, Exit, DragStart, Drag, DragEnd, Kinds };
    using Handlers = std::array<Ref<SceneObject>, Kinds>;

    /// A finger on the screen, from its coming down until it is lifted.
    struct Press {
        PointerEvent event;
        Handlers handlers; ///< who hears of this press
        Ref<SceneObject> entered, toExit;
    };

    /// On what, where, and when in real time.
    struct LastClick {
        Ref<SceneObject> control;
        Vec2 place{0};
        double time = -1;
    };

    void add(Canvas& canvas);
    void dispatchEvents();
    void pressed(const Finger& finger);
    void moved(Press& press, const Finger& finger);
    void released(Press& press, bool broken);
    void hover(Press& press, SceneObject* over);
    bool send(Kind kind, const Ref<SceneObject>& to, PointerEvent& event);
    SceneObject* topmost(Vec2 screenPoint);
    void collect(const SceneObject& object, CanvasElement above);

    std::vector<Ref<Canvas>> canvases_; ///< all that were shown so far
    std::vector<CanvasElement> elements_;
    std::vector<Press> presses_;
    LastClick lastClick_;
    Ref<SceneObject> selected_;
    Ref<InputField> typingField_;
    bool inputOn_ = true;
};
