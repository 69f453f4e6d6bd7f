#include "foundation/ParticleScripts.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "engine/effects/Camera.h"
#include "engine/effects/Effects.h"
#include "engine/effects/Particles.h"

static const Registered<ParticleAutoDestroy, ParticleDelay, ParticleIgnoreTimeScale, ParticleMirror, ParticleScaling>
    registeredParticleAutoDestroy;

// ---------------------------------------------------------------- ParticleAutoDestroy

void ParticleAutoDestroy::onEnable() {
    if (isOnlyHide) run(CheckIfAlive());
}

Sequence ParticleAutoDestroy::CheckIfAlive() {
    const Ref<Particles> particles = object().get<Particles>();
    do co_await seconds(0.25);
    while (particles->isAlive());
    (TargetObj ? *TargetObj : object()).hide();
}

// ---------------------------------------------------------------- ParticleIgnoreTimeScale

void ParticleIgnoreTimeScale::onCreate() { particles_ = object().get<Particles>(); }

void ParticleIgnoreTimeScale::onFrame() {
    if (world().clock.scale() != 1) {
        particles_->advance(realFrameTime());
        curIsSimulate_ = true;
    } else if (curIsSimulate_) {
        curIsSimulate_ = false;
        // What ended meanwhile would begin again.
        if (particles_->isAlive()) particles_->play();
    }
}

// ---------------------------------------------------------------- ParticleMirror

void ParticleMirror::onEnable() {
    if (isBoss) go_ = world().objects.findTagged("Boss");
    Place();
}

void ParticleMirror::onFrame() {
    if (isFollow) Place();
}

void ParticleMirror::Place() {
    const Ref<SceneObject> hero = Player::Instance ? &Player::Instance->object() : nullptr;
    const Ref<SceneObject> owner = isBoss ? go_ : hero;
    if (!owner || !owner->isActive()) return;
    const bool isRight = owner->facesRight();
    object().setPosition(owner->position() + (isRight ? origanlPt : leftPt));
    object().setLocalAngles(isRight ? origanlAngle : leftAngle);
}

// ---------------------------------------------------------------- ParticleScaling

void ParticleScaling::onCreate() { renderer_ = object().get<Drawable>(); }

void ParticleScaling::onEnable() {
    if (Player::Instance) object().setLocalScale({Player::Instance->object().facesRight() ? 1 : -1, 1, 1});
}

void ParticleScaling::onLateFrame() {
    if (!renderer_) return;
    const Vec3 local = object().localScale(), whole = object().worldScale();
    const auto signOf = [](float value) { return value < 0 ? -1.0F : 1.0F; };
    renderer_->setVector("_Scale", {std::abs(local.x), local.y * signOf(whole.y), local.z * signOf(whole.z), 0});
    for (const Camera* camera : world().effects->camerasByDepth())
        if (camera->sees.layers & Layers::bit(object().layer()))
            renderer_->setVector("_Position", Vec4(Vec3(camera->view() * Vec4(object().root().position(), 1)), 0));
}
