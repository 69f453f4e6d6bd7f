#pragma once
#include "engine/Maths.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

/// The keys that mean something to the game.
enum class Key : int {
    Back, ///< a phone's back key; Escape on a keyboard
    Home,
    Enter,
    Space,
    Left,
    Right,
    Up,
    Down,
    A,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
};

/// A finger on the screen; the mouse with its button held is one too.
struct Finger {
    enum class Phase : int { Began, Moved, Held, Ended };

    int id;
    Phase phase;
    Vec2 position;       ///< in pixels from the lower left
    Vec2 movement{0};    ///< since the last frame
    bool broken = false; ///< ended from outside (a call came in), not lifted: no click
};

/// Fingers, keys and typed text as they are in this frame, from its start to its end. The platform or a test reports
/// what happens; it counts from the next frame on. However quick a tap is, it is seen to begin in one frame and to end
/// in a later one.
class Input {
public:
    static constexpr int Mouse = -1; ///< its finger id; real fingers count from 0

    const std::vector<Finger>& fingers() const { return fingers_; } ///< who came first stands first
    const Finger* finger(int id) const;

    bool wentDown(Key key) const { return down_ & bit(key); } ///< in this frame
    bool isHeld(Key key) const { return held_ & bit(key); }
    bool wentUp(Key key) const { return up_ & bit(key); }
    bool isAnyHeld() const { return held_; }
    /// Runs in each frame as soon as the keys are known: touches that it makes of them count at once.
    std::function<void()> onKeys;

    /// What was typed in this frame, in UTF-8; "\b" takes a character back, "\n" ends the entry.
    const std::string& typed() const { return typed_; }

    Vec2 screenSize() const { return screen_; }           ///< in pixels
    bool screenChanged() const { return screenChanged_; } ///< since the last frame

    // ---- reports
    void touch(int finger, Vec2 position); ///< puts a finger down, or moves it
    void lift(int finger);
    void breakTouches(); ///< all fingers are gone without having been lifted
    void press(Key key);
    void release(Key key);
    void type(const std::string& text) { typing_ += text; }
    void resize(Vec2 screen) { screen_ = glm::max(screen, Vec2(1)); } ///< counts at once

private:
    friend class World;
    void beginFrame();

    struct Report {
        enum class Kind { Touch, Lift, Break, Press, Release };
        Kind kind;
        int id;
        Vec2 position{0};
    };
    void takeReports();
    bool take(const Report& report); ///< false when it has to wait for the next frame
    static std::uint64_t bit(Key key) { return std::uint64_t{1} << static_cast<int>(key); }

    std::vector<Finger> fingers_;
    std::vector<Report> reports_;
    std::uint64_t down_ = 0, held_ = 0, up_ = 0;
    std::string typed_, typing_;
    Vec2 screen_{1280, 720}, lastScreen_ = screen_;
    bool screenChanged_ = false;
};
