#include "foundation/BaseUI.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Rect.h"
#include "engine/effects/Tweens.h"

namespace {

/// Lets something slide home along one axis.
void SlideIn(SceneObject& bg, Axis axis, float from) {
    Rect& rect = *bg.rect();
    Vec3 start = rect.anchored();
    start[static_cast<int>(axis)] = from;
    rect.setAnchored(start);
    tweenAnchored(rect, axis, 0, BaseUI::durationTime);
}

} // namespace

void BaseUI::onCreate() {
    SetObjectState(EnumObjectState::Initial);
    OnAwake();
    ShowUI();
}

void BaseUI::ShowUI() {
    const Ref<SceneObject> bg = object().find("bg");
    if (!bg) return;
    switch (animationStyle) {
    case EnumUIShowAnimStyle::Normal: return;
    case EnumUIShowAnimStyle::CenterScaleBigNormal:
        bg->setLocalScale(0);
        tweenScale(*bg, Vec3(1), durationTime);
        return;
    case EnumUIShowAnimStyle::TopToSlide: return SlideIn(*bg, Axis::Y, 540);
    case EnumUIShowAnimStyle::DownToSlide: return SlideIn(*bg, Axis::Y, -540);
    case EnumUIShowAnimStyle::LeftToSlide: return SlideIn(*bg, Axis::X, -960);
    case EnumUIShowAnimStyle::RightToSlide: return SlideIn(*bg, Axis::X, 960);
    }
}

void BaseUI::SetUIWhenOpening(const UIParams& params) {
    SetUI(params);
    SetUIDepth();
    callLater(0, [this] {
        if (objectState != EnumObjectState::Loading) return;
        OnLoadData();
        SetObjectState(EnumObjectState::Ready);
    });
}

void BaseUI::SetUIDepth() {
    int& top = UIManager::mInstance().mMaxSortingOrder;
    for (const Ref<Canvas>& canvas : object().allInChildren<Canvas>(true)) {
        canvas->ownOrder = true;
        canvas->order = ++top;
        ++canvass;
    }
}

void BaseUI::onFrame() {
    if (objectState == EnumObjectState::Ready) OnUpdate(frameStep());
}

void BaseUI::Release() {
    UIManager::mInstance().mMaxSortingOrder -= std::exchange(canvass, 0);
    SetObjectState(EnumObjectState::Closing);
    object().destroy();
    OnRelease();
}

void BaseUI::SetObjectState(EnumObjectState state) {
    if (state == objectState) return;
    const EnumObjectState old = std::exchange(objectState, state);
    StateChanged(*this, state, old);
}
