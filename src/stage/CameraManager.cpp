#include "stage/CameraManager.h"

#include "engine/effects/Camera.h"
#include "foundation/UIStart.h"

static const Registered<CameraManager> registeredCameraManager;

Ref<CameraManager> CameraManager::Instance;

void CameraManager::onCreate() {
    Instance = this;
    lastPositonV3_ = object().position();
}

void CameraManager::onLateFrame() {
    curMoveV3 = object().position() - lastPositonV3_;
    lastPositonV3_ = object().position();
}

void CameraManager::SetCameraEffect(const CameraEffectConfig& config) {
    if (config.effectType != CameraEffectType::自定义效果) return;
    ss = ImageEffect::add(UIStart::instance->UICamera->object(), config.effectSc);
    if (!ss) return;
    for (const EffectValueConfig& value : config.effectValueSc) ss->set(value.scName, value.objValue);
}
