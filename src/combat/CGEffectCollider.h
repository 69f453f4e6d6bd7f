#pragma once
#include "combat/RoleSpawn.h"

/// An effect that flies ahead for some time. By itself it is harmless, for cutscenes.
class CGEffectCollider : public RoleSpawn {
public:
    float speed = 0;
    bool isAutoDestroy = false;
    float autoDestroyDelayTime = 0;    ///< seconds
    Ref<SceneObject> destroyEffectObj; ///< appears where it vanishes

    void onFrame() override;

    FIELDS(CGEffectCollider, speed, isAutoDestroy, autoDestroyDelayTime, destroyEffectObj)

protected:
    void SubInit() override;
    void Vanish();

    float curSpeed = 0;

private:
    double curAutoDestroyDelayTime = 0; ///< game time of its end
};
