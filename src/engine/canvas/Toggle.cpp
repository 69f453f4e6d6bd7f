#include "engine/canvas/Toggle.h"

#include "engine/SceneObject.h"
#include "engine/canvas/ToggleGroup.h"

static const Registered<Toggle, ToggleGroup> registeredToggle;

void Toggle::set(bool on) {
    if (on_ == on) return;
    on_ = on;
    show();
    setGroup(group_); // takes or gives up its place there
    guarded(this, "changed", [&] {
        if (changed) changed(on);
        call.run(*this, on);
    });
}

void Toggle::setGroup(Ref<ToggleGroup> group) {
    if (group_ && group_->chosen_ == Ref<Toggle>(this)) group_->chosen_ = nullptr;
    group_ = group;
    if (!group_ || !on_) return;
    const Ref<Toggle> before = group_->chosen_;
    group_->chosen_ = this;
    if (before) before->set(false);
}

void Toggle::onEnable() {
    setGroup(group_);
    show();
}

void Toggle::onClick(PointerEvent&) {
    if (!on_ || !group_ || group_->mayBeNone) set(!on_);
}

void Toggle::show() const {
    if (mark) mark->setActive(on_);
}
