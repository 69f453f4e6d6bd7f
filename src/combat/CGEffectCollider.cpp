#include "combat/CGEffectCollider.h"

#include "engine/World.h"
#include "foundation/ResourcePool.h"

static const Registered<CGEffectCollider> registeredCGEffectCollider;

void CGEffectCollider::SubInit() {
    curAutoDestroyDelayTime = gameTime() + autoDestroyDelayTime;
    curSpeed = speed;
}

void CGEffectCollider::onFrame() {
    if (curSpeed != 0) object().setPosition(object().position() + object().forward() * (curSpeed * frameStep()));
    if (isAutoDestroy && gameTime() >= curAutoDestroyDelayTime) Vanish();
}

void CGEffectCollider::Vanish() {
    if (destroyEffectObj) ResourcePool::Instance().Spawn(destroyEffectObj, object().position());
    object().hide();
}
