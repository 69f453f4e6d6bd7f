#pragma once
/// What particle effects do beside flying: end when spent, go on through a pause.
#include "engine/SceneObject.h"

class Drawable;
class Particles;
class Sequence;

/// Looks every 0.25 s of game time whether anything of the effect still flies, and hides it when not. It destroys
/// nothing: hidden, a pooled effect is free again.
class ParticleAutoDestroy : public Component {
public:
    Ref<SceneObject> TargetObj; ///< what to hide; unless set, its own object
    bool isOnlyHide = false;    ///< without it nothing is hidden

    void onEnable() override;

    FIELDS(ParticleAutoDestroy, TargetObj, isOnlyHide)

private:
    Sequence CheckIfAlive();
};

/// Lets the particles of its object begin later.
class ParticleDelay : public Component {
public:
    float m_delayTime = 0; ///< seconds after the object is shown

    void onCreate() override;

    FIELDS(ParticleDelay, m_delayTime)
};

/// Keeps particles at their pace while the game is paused or slowed.
class ParticleIgnoreTimeScale : public Component {
public:
    void onCreate() override;
    void onFrame() override;

private:
    Ref<Particles> particles_;
    bool curIsSimulate_ = false; ///< moved on by hand at the moment
};
