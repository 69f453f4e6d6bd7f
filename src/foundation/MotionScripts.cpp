#include "foundation/MotionScripts.h"

#include "engine/World.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Interface.h"
#include "engine/effects/Drawable.h"
#include "foundation/Tool.h"

static const Registered<DoAnimator, SHM, ChangeMaterialOffest, ComesIn> registeredDoAnimator;

// ---------------------------------------------------------------- DoAnimator

void DoAnimator::onEnable() {
    thisAni->setEnabled(true);
    thisAni->object().setActive(startTime == 0 || beAlwaysShow);
    run(Play());
}

Sequence DoAnimator::Play() {
    if (startTime != 0) {
        // It takes a frame to show the first pose; in that it waits.
        co_await nextFrame();
        thisAni->setEnabled(false);
        co_await Tool::GameDelayTime(startTime);
        thisAni->setEnabled(true);
        thisAni->object().show();
    }
    while (aniShowType != AnimatorShowType::ALWAYS) {
        const double rounds = std::floor(thisAni->state().time);
        do co_await nextFrame();
        while (thisAni->state().time < rounds + continueTimes);
        SetPlaying(false);
        co_await Tool::GameDelayTime(intervalTime);
        SetPlaying(true);
    }
}

void DoAnimator::SetPlaying(bool isPlaying) {
    if (aniShowType == AnimatorShowType::INTERVAL_PLAY)
        thisAni->setEnabled(isPlaying);
    else
        thisAni->object().setActive(isPlaying);
}

// ---------------------------------------------------------------- SHM

void SHM::onFrame() {
    Tool::SetLocalPositionY(object(), originY_ + 20 * static_cast<float>(std::sin(2 * tm_)));
    tm_ += frameTime();
}

// ---------------------------------------------------------------- backgrounds

void ChangeMaterialOffest::onCreate() {
    thisRenderer_ = object().get<Drawable>();
    thisRenderer_->textureOffset = V2_;
}

void ChangeMaterialOffest::onFrame() {
    V2_ += Move_ * static_cast<float>(isIgnoreTimeScale ? realFrameTime() : frameTime());
    V2_ -= glm::trunc(V2_); // a whole pattern on, it looks the same
    thisRenderer_->textureOffset = V2_;
}

// ---------------------------------------------------------------- ComesIn

void ComesIn::onEnable() { begun_ = realTime(); }

void ComesIn::apply(CanvasElement& element) const {
    constexpr float Length = 0.2F, FirstLight = 0.3F; // seconds; one sees at once that a tap did something
    const float left = 1 - static_cast<float>(realTime() - begun_) / Length;
    if (left <= 0) return;
    element.tint.a *= glm::mix(1.0F, FirstLight, left * left);
    element.grow(glm::mix(1.0F, from, left * left * left), Vec2(Interface::Center));
}
