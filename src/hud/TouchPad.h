#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/PointerEvent.h"

#include <optional>

struct Finger;

/// What the ways to steer the hero have in common: they follow one finger, from its press until it is lifted.
class TouchPad : public Component {
public:
    virtual void LetGo() { finger.reset(); }

    void onPointerDown(PointerEvent& event) override;
    void onPointerUp(PointerEvent&) override { LetGo(); }

    /// Lets the hero run to the left (-1) or right (1), or stop. A developer's keys may steer him meanwhile.
    static void Steer(int direction);

protected:
    /// The finger that holds the pad, if one does.
    const Finger* Held();

private:
    std::optional<int> finger;
};
