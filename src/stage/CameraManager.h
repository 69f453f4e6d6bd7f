#pragma once
#include "engine/SceneObject.h"
#include "engine/effects/ImageEffect.h"
#include "stage/EnvirmentEffectConfig.h"

/// The camera of a stage.
class CameraManager : public Component {
public:
    static Ref<CameraManager> Instance; ///< empty outside the stages

    Vec3 curMoveV3{0}; ///< how far it moved in the last frame

    Ref<ImageEffect> ss; ///< what `SetCameraEffect` added last; it stays until someone destroys it

    /// Changes the whole picture.
    void SetCameraEffect(const CameraEffectConfig& config);

    void onCreate() override;
    void onLateFrame() override;

private:
    Vec3 lastPositonV3_{0};
};
