#include "foundation/PanelTip.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"

static const Registered<PanelTip> registeredPanelTip;

void PanelTip::Init(bool isShowLight, Vec3 lightPos, bool isShowTip, const std::string& tip, Vec3 tipPos,
                    bool isHideAuto) {
    if (isShowLight) {
        lightTf->setPosition({lightPos.x, lightPos.y, lightTf->position().z});
        lightTf->show();
    }
    if (isShowTip) {
        tipText->text = tip;
        tipTF->setLocalPosition(tipPos);
        tipTF->show();
    }
    isAutoHide = isHideAuto;
    if (isHideAuto) bg->object().hide();
}

void PanelTip::onClick(PointerEvent& eventData) {
    if (isAutoHide) return;
    for (SceneObject* below : world().interface->under(eventData.position)) {
        if (eventData.pressed.get() == below) continue;
        if (world().interface->click(*below, eventData)) return;
    }
}
