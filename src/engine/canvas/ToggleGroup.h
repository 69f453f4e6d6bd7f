#pragma once
#include "engine/Component.h"
#include "engine/canvas/Toggle.h"

/// Toggles of which at most one is on.
class ToggleGroup final : public Component {
public:
    bool mayBeNone = false; ///< a tap on the one that is on puts it off

    Ref<Toggle> chosen() const { return chosen_; }

    FIELDS(ToggleGroup, mayBeNone)

private:
    friend class Toggle;
    Ref<Toggle> chosen_;
};
