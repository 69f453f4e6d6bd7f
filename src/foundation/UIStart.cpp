#include "foundation/UIStart.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/content/Preferences.h"
#include "engine/effects/Camera.h"
#include "engine/input/Input.h"
#include "foundation/News.h"
#include "foundation/PanelShowTips.h"
#include "foundation/Pool.h"
#include "foundation/Tool.h"
#include "foundation/UIManager.h"
#include "foundation/UiTips.h"

static const Registered<UIStart> registeredUIStart;

Ref<UIStart> UIStart::instance;

namespace {
constexpr double EntranceTime = 0.2; ///< real seconds
} // namespace

void UIStart::onCreate() {
    instance = this;
    object().keepAcrossScenes();
}

void UIStart::onFrame() {
    const Input& input = *world().input;
    if (input.wentDown(Key::Home)) News::mInstance().HomePressed();
    if (input.wentDown(Key::Back) && CanGoBack()) UIManager::mInstance().PanelAction.RunLast();
    const UIManager& panels = UIManager::mInstance();
    const bool isPlaying = !panels.IsOpen(EnumUIType::PanelLoading) && !panels.IsOpen(EnumUIType::PanelMain);
    if (!world().preferences->isFailing())
        toldOfStore = false;
    else if (isPlaying && !std::exchange(toldOfStore, true)) // the title has a box for it
        panelShowTips->ShowWordTips("暂时无法保存进度，请检查存储空间");
}

bool UIStart::CanGoBack() const {
    const UIManager& panels = UIManager::mInstance();
    const bool blocked =
        panels.IsOpen(EnumUIType::PanelLoading) || panels.IsOpen(EnumUIType::PanelTutorial) || isStopEnterMobileBack;
    return isBack && !blocked;
}

void UIStart::ComeIn(Component& page, std::function<void()> then) {
    world().interface->setInputOn(false);
    isBack = false;
    afterReal(*this, EntranceTime, [this, page = Ref<Component>(page), then = std::move(then)] {
        world().interface->setInputOn(true);
        isBack = true;
        if (page && page->isRunning() && then) then();
    });
}

void UIStart::WaitTips(SceneObject& father, int kind) {
    SceneObject& tip = UIPool->SetSpawn(*upTips, father.position(), NoRotation, nullptr, true);
    tip.get<UiTips>()->Init(father, kind);
}
