#pragma once
#include "foundation/EnumUIType.h"
#include "foundation/Singleton.h"

#include <string>

/// The build switches, and what each opened panel does to those around it: the top bar comes or goes, and a reduced
/// build hides buttons.
class Version : public Singleton<Version> {
public:
    bool IsApply = false;                    ///< the reduced build: fewer menu entries, stages start without stamina
    bool IsApply2 = false;                   ///< the second reduced build
    bool hadPassMain = false;                ///< the title was left once by its start button
    bool hadFilishComein = false;            ///< the hero's entrance is over
    EnumUIType curUIType = EnumUIType::None; ///< the current main screen
    std::string uiName;                      ///< the page that last brought the top bar

    /// After a panel has been opened.
    void HideButton(EnumUIType uiType);
    /// Shows the top bar over the current page.
    void OpenTop();
    /// The reduced build's shortcuts: 1 to the stage, 2 to hero selection. False in the whole game.
    bool Jump(int kind);

private:
    void ShowTopBar(EnumUIType uiType);
};
