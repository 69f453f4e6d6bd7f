#include "foundation/LifetimeScripts.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "foundation/Tool.h"
#include "progress/DataManager.h"
#include "stage/CameraManager.h"
#include "stage/EnvirmentManager.h"

static const Registered<autoDestroy, AutoHide, Delay, DelayShow, ShowEffects, ShowEnvirmentEffect, HurtEffectCount>
    registeredautoDestroy;

void autoDestroy::onEnable() {
    Tool::SetCoroutine(
        *this, [this] { object().hide(); }, t);
}

void AutoHide::onFrame() {
    curLife_ -= world().clock.scale() != 1 ? realFrameTime() : frameTime();
    if (curLife_ < 0) object().hide();
}

void Delay::onEnable() {
    if (isShowing_) return;
    object().hide();
    callLater(delayTime, [this] { DelayFunc(); });
}

void Delay::DelayFunc() {
    isShowing_ = true;
    object().show();
    isShowing_ = false;
}

// ---------------------------------------------------------------- showing others

double DelayShow::now() const { return isUnscalTime ? realTime() : gameTime(); }

void DelayShow::onEnable() {
    lastTime_ = now();
    curIndex_ = 0;
    for (const ShowObjs& group : showObjs)
        for (const Ref<SceneObject>& one : group.showObjs) one->hide();
}

void DelayShow::onFrame() {
    if (curIndex_ >= showObjs.size() || now() - lastTime_ <= showObjs[curIndex_].delayTime) return;
    for (const Ref<SceneObject>& one : showObjs[curIndex_++].showObjs) one->show();
}

void ShowEffects::onEnable() {
    for (const Ref<SceneObject>& one : effects) one->show();
}

// ---------------------------------------------------------------- what effects do to the stage

void ShowEnvirmentEffect::onEnable() {
    const Ref<Player> roleSelef = object().inParents<Player>();
    if (!roleSelef || roleSelef->roleBaseType != RoleBaseType::Player) return;
    for (const EnvirmentEffectConfig& config : envirmentConfigs) DoEnvirmentEffect(config);
}

void ShowEnvirmentEffect::DoEnvirmentEffect(const EnvirmentEffectConfig& config) {
    const Ref<EnvirmentManager> envirment = EnvirmentManager::Instance();
    switch (config.envirmentType) {
    case EnvirmentEffectType::none: break;
    case EnvirmentEffectType::时间特效:
        if (envirment) envirment->StartTimeScale(config.timeScale, config.duration);
        break;
    case EnvirmentEffectType::相机特效:
        if (CameraManager::Instance) CameraManager::Instance->SetCameraEffect(config.cameraConfig);
        break;
    case EnvirmentEffectType::场景特效:
        if (envirment) envirment->SetColor(config.targetColor, config.fogConfig, config.speed, config.duration);
        break;
    }
}

void HurtEffectCount::onDisable() {
    if (DataManager::Instance) --DataManager::Instance->HurtEffectCount;
}
