#pragma once
#include <algorithm>

/// When the next frame is due. A display that holds the game back sets the pace alone; where none does, there are 60 a
/// second.
class Pace {
public:
    static constexpr double FrameLength = 1.0 / 60;

    /// The display shows so many pictures a second and has promised to wait for each; 0 for one that doesn't.
    void follow(double pictures) { pictures_ = pictures; }

    /// Seconds to wait, now that a frame is on the screen.
    double wait(double now) {
        if (pictures_ > 0) {
            ++frames_;
            if (now - since_ < 1) return 0;
            // Some don't keep the promise, or not while nobody sees the window.
            const bool isKept = frames_ < 1.2 * pictures_ * (now - since_);
            since_ = now;
            frames_ = 0;
            if (isKept) return 0;
            pictures_ = 0;
        }
        dueAt_ = std::max(dueAt_ + FrameLength, now);
        return dueAt_ - now;
    }

private:
    double pictures_ = 0;
    double since_ = 0; ///< when the count began
    int frames_ = 0;
    double dueAt_ = 0;
};
