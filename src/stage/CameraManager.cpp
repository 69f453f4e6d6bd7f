#include "stage/CameraManager.h"

#include "engine/effects/Camera.h"
#include "foundation/ToCome.h"
#include "foundation/UIStart.h"

static const Registered<CameraManager> registeredCameraManager;

Ref<CameraManager> CameraManager::Instance;

void CameraManager::onCreate() {
    Instance = this;
    lastPositonV3 = object().position();
}

void CameraManager::onLateFrame() {
    curMoveV3 = object().position() - lastPositonV3;
    lastPositonV3 = object().position();
}

void CameraManager::SetCameraEffect(const CameraEffectConfig& config) {
    if (config.effectType != CameraEffectType::自定义效果) return;
    ss = ImageEffect::add(UIStart::instance->UICamera->object(), config.effectSc);
    if (!ss) return;
    for (const EffectValueConfig& value : config.effectValueSc) ss->set(value.scName, value.objValue);
}

void CameraManager::onEnable() {}
void CameraManager::ShowBlackCamera(bool) { throw ToCome("CameraManager::ShowBlackCamera"); }
void CameraManager::setCameraShow(bool) { throw ToCome("CameraManager::setCameraShow"); }
void CameraManager::ShowCameraBlur(bool) { throw ToCome("CameraManager::ShowCameraBlur"); }
void CameraManager::SetCameraDepth(float, float, float, float, Vec3) { throw ToCome("CameraManager::SetCameraDepth"); }
void CameraManager::ChangeCamePos(Vec3) { throw ToCome("CameraManager::ChangeCamePos"); }
void CameraManager::SetOriDoors(std::vector<Ref<SceneObject>>) { throw ToCome("CameraManager::SetOriDoors"); }
void CameraManager::SetMoveLimit(Ref<SceneObject>, Ref<SceneObject>) { throw ToCome("CameraManager::SetMoveLimit"); }
void CameraManager::SetCameraMoveType(ShootCameraMoveType, float) { throw ToCome("CameraManager::SetCameraMoveType"); }
Vec3 CameraManager::GetMoveForward() const { throw ToCome("CameraManager::GetMoveForward"); }
float CameraManager::GetCameraView() const { throw ToCome("CameraManager::GetCameraView"); }
bool CameraManager::CheckIsOutOfCamera(const SceneObject&, float) const {
    throw ToCome("CameraManager::CheckIsOutOfCamera");
}
bool CameraManager::CheckDeath(const SceneObject&, float) const { throw ToCome("CameraManager::CheckDeath"); }
Vec3 CameraManager::GetTargetPos(const SceneObject&, Vec3) const { throw ToCome("CameraManager::GetTargetPos"); }
void CameraManager::CameraShake(CameraShakeType, float, float, float, float) {
    throw ToCome("CameraManager::CameraShake");
}
void CameraManager::CameraShake(CameraShakeType) { throw ToCome("CameraManager::CameraShake"); }
void CameraManager::DepthShark(float, float) { throw ToCome("CameraManager::DepthShark"); }
void CameraManager::HorizontalShark(float, float) { throw ToCome("CameraManager::HorizontalShark"); }
void CameraManager::VerticalShark(float, float, int) { throw ToCome("CameraManager::VerticalShark"); }
void CameraManager::MoveToTarget(Vec3, Vec3, float, float, float, bool) { throw ToCome("CameraManager::MoveToTarget"); }
void CameraManager::SetCameraNear(const CameraProperty&, Ref<SceneObject>) {
    throw ToCome("CameraManager::SetCameraNear");
}
void CameraManager::SkillCamera() { throw ToCome("CameraManager::SkillCamera"); }
void CameraManager::SkillCameraRest() { throw ToCome("CameraManager::SkillCameraRest"); }
