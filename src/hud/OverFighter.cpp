#include "hud/OverFighter.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/effects/Camera.h"
#include "stage/CameraManager.h"

bool PlaceOver(SceneObject& piece, Vec3 point) {
    const Ref<CameraManager> cameras = CameraManager::Instance;
    if (!cameras || !cameras->MainCamera || !cameras->MainCamera->object().isActive()) return false;
    piece.setPosition(world().interface->toWorld(cameras->MainCamera->toScreen(point)));
    return true;
}
