#pragma once
#include <string>

/// The game's way to the maker's log: what was pressed where, and how stages ended. Before the SDK has started nothing
/// is sent.
class Logment {
public:
    static Logment& Instance();

    /// A button of a page was pressed; the last text is the page before.
    void SetPageLog(bool isPage, const std::string& oriPage, const std::string& goalPage,
                    const std::string& beforePanel) const;
    /// The same for a button of the page in view.
    static void LogButton(const std::string& page, const std::string& button);
    void SetDeathLog(bool beWin, int getCoins, float distance = 0) const;
};
