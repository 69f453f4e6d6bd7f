#pragma once
#include "Signs.h"

#include <set>

/// Looks at each frame of the menus' and results' pages, as `Eye` does in a fight, and reports what can't be right.
class EyePages {
public:
    void turnTo(const std::string& page); ///< whatever shows now has been there for long
    void look();                          ///< after each frame, at 60 a second
    void run(double seconds);             ///< lets the world go on so long, and looks
    /// Taps one of the page's buttons that it hasn't tapped yet, unless a fight would begin. False when there is none.
    bool tap();

private:
    std::string page_, tapped_;
    std::set<std::string> taps_, reported_;
    Signs signs_;
};
