#pragma once
#include "engine/Component.h"
#include "engine/content/ContentCall.h"

#include <functional>

class ToggleGroup;

/// A switch that the player taps on and off. In a group, one going on puts the others off.
class Toggle final : public Component {
public:
    Ref<SceneObject> mark; ///< shows while it is on
    ContentCall call;      ///< at each change, with 1 or 0
    std::function<void(bool on)> changed;

    bool isOn() const { return on_; }
    void set(bool on);

    Ref<ToggleGroup> group() const { return group_; }
    void setGroup(Ref<ToggleGroup> group);

    void onEnable() override;
    void onClick(PointerEvent&) override;

    FIELDS(Toggle, mark, call, on_, group_)

private:
    void show() const;

    bool on_ = false;
    Ref<ToggleGroup> group_;
};
