#pragma once
#include "engine/SceneObject.h"
#include "engine/input/Input.h"

class KeyFinger;

/// Plays the keys as fingers on the controls that bear a `KeyFinger`, by the same touches as a thumb. So cool-downs,
/// locks and lessons treat them alike, and keys, mouse and fingers work together.
///
/// A finger that taps waits for the click gate before it is lifted: who strikes fast and jumps in between would lose
/// the jump. One that is held comes back by itself, where its control was away or has let go, until the key is
/// released.
class Keyboard : public Component {
public:
    static Ref<Keyboard> Instance;

    /// Whether the player sits at a computer: what he used last were its keys or its mouse, not a finger.
    bool IsInUse() const { return isInUse; }

    /// Every control has let go: held keys press anew.
    void PressAnew();

    void onCreate() override;
    void onDestroy() override;

    FIELDS(Keyboard)

private:
    struct Press {
        Key key;
        int finger;
        bool isHeld;
    };
    void Play();
    /// Who hammers Enter through a text must not answer by that what comes after it.
    bool HasSeen(const Ref<KeyFinger>& control);

    std::vector<Press> presses;
    bool isInUse = false;
    Ref<KeyFinger> entered;              ///< what Enter has stood for last
    double lastEnter = -1, seenFrom = 0; ///< in real time
    int lastFinger = Input::Mouse;       ///< each gets a number of its own, below those of the mouse and real fingers
};
