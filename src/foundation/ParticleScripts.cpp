#include "foundation/ParticleScripts.h"

#include "engine/World.h"
#include "engine/effects/Particles.h"

static const Registered<ParticleAutoDestroy, ParticleDelay, ParticleIgnoreTimeScale> registeredParticleAutoDestroy;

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

// ---------------------------------------------------------------- ParticleDelay

void ParticleDelay::onCreate() { object().get<Particles>()->delay = m_delayTime; }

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
