#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Text.h"

/// One toast: rises, stays a moment, fades and hides.
class ShowWordTips : public Component {
public:
    Need<Text> wordTip;
    Need<Group> group; ///< fades it

    /// Shows a text; the action runs when the toast has ended.
    void ShowWordTip(const std::string& tip, std::function<void()> action);

    FIELDS(ShowWordTips, wordTip, group)

private:
    Sequence Rise();

    std::function<void()> endAction;
};
