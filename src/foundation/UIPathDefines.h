#pragma once
#include "foundation/EnumUIType.h"

#include <string>

/// Where the panels' templates lie.
class UIPathDefines {
public:
    static constexpr const char* UI_PREFAB = "UI/";

    /// The template path of a panel; empty, with an error line, for one that has no template.
    static std::string GetPrefabPathByType(EnumUIType uiType);
};
