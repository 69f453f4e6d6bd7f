#pragma once
#include "engine/SceneObject.h"
#include "foundation/EnumUIType.h"

/// A page that only says what it will be one day, with a way back.
class PlainPage : public Component {
public:
    EnumUIType panel = EnumUIType::None;  ///< which one it is
    EnumUIType backTo = EnumUIType::None; ///< opens instead of it

    void OnClickBack();
    void onEnable() override;

    FIELDS(PlainPage, panel, backTo)
    OPERATIONS(PlainPage, OnClickBack)
};
