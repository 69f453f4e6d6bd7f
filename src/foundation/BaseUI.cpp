#include "foundation/BaseUI.h"

#include "engine/World.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Rect.h"
#include "engine/effects/Tweens.h"
#include "foundation/CoroutineController.h"

void BaseUI::onCreate() {
    SetObjectState(EnumObjectState::Initial);
    OnAwake();
    ShowUI();
}

void BaseUI::onFrame() {
    if (objectState == EnumObjectState::Ready) OnUpdate(static_cast<float>(frameTime()));
}

void BaseUI::ShowUI() {
    const Ref<SceneObject> bg = object().find("bg");
    if (!bg || animationStyle == EnumUIShowAnimStyle::Normal) return;
    if (animationStyle == EnumUIShowAnimStyle::CenterScaleBigNormal) {
        bg->setLocalScale(0);
        tweenScale(*bg, Vec3(1), durationTime);
        return;
    }
    Rect& rect = *bg->rect();
    const Vec3 home = rect.anchored();
    Vec3 from = home, to = home;
    switch (animationStyle) {
    case EnumUIShowAnimStyle::TopToSlide: from.y = 540, to.y = 0; break;
    case EnumUIShowAnimStyle::DownToSlide: from.y = -540, to.y = 0; break;
    case EnumUIShowAnimStyle::LeftToSlide: from.x = -960, to.x = 0; break;
    default: from.x = 960, to.x = 0; break;
    }
    rect.setAnchored(from);
    tweenAnchored(rect, to, durationTime);
}

void BaseUI::SetUIWhenOpening(const UIParams& params) {
    SetUI(params);
    SetUIDepth();
    CoroutineController::mInstance().run(AsyncOnLoadData());
}

void BaseUI::SetUIDepth() {
    int& top = UIManager::mInstance().mMaxSortingOrder;
    for (const Ref<Canvas>& canvas : object().allInChildren<Canvas>(true)) {
        canvas->ownOrder = true;
        canvas->order = ++top;
        ++canvass;
    }
}

Sequence BaseUI::AsyncOnLoadData() {
    const Ref<BaseUI> self = this;
    co_await seconds(0);
    if (!self || objectState != EnumObjectState::Loading) co_return;
    OnLoadData();
    SetObjectState(EnumObjectState::Ready);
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
    for (std::size_t i = 0; i < StateChanged.size(); ++i) StateChanged[i](*this, state, old);
}
