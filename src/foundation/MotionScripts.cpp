#include "foundation/MotionScripts.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "engine/animation/Animator.h"
#include "engine/effects/Drawable.h"
#include "engine/physics/Physics.h"
#include "foundation/ConstData.h"
#include "foundation/Tool.h"
#include "progress/DataManager.h"
#include "stage/CameraManager.h"

static const Registered<DoAnimator, SHM, BgMoveWithCamera, ChangeMaterialOffest, BgMoveWithPlayer, WorldPosition>
    registeredDoAnimator;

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
        co_await DataManager::GameDelayTime(startTime);
        thisAni->setEnabled(true);
        thisAni->object().show();
    }
    while (aniShowType != AnimatorShowType::ALWAYS) {
        const double rounds = std::floor(thisAni->state().time);
        do co_await nextFrame();
        while (thisAni->state().time < rounds + continueTimes);
        SetPlaying(false);
        co_await DataManager::GameDelayTime(intervalTime);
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

void BgMoveWithCamera::onFrame() {
    if (!CameraManager::Instance) return;
    const float moveY = -CameraManager::Instance->curMoveV3.y;
    Tool::SetLocalPositionY(object(), object().localPosition().y + moveY * bgMoveY);
}

void ChangeMaterialOffest::onCreate() {
    thisRenderer_ = object().get<Drawable>();
    thisRenderer_->textureOffset = V2_;
}

void ChangeMaterialOffest::onFrame() {
    V2_ += Move_ * static_cast<float>(isIgnoreTimeScale ? realFrameTime() : frameTime());
    V2_ -= glm::trunc(V2_); // a whole pattern on, it looks the same
    thisRenderer_->textureOffset = V2_;
}

void BgMoveWithPlayer::onFrame() {
    if (!Player::Instance || !CameraManager::Instance) return;
    const Vec3 hero = Player::Instance->getMoveV3();
    const Vec3 moved = moveType == moveWithType::withCamera ? CameraManager::Instance->curMoveV3 : hero;
    const auto along = [](float speed, float way) { return way == 0 ? 0 : way > 0 ? speed : -speed; };
    const Vec2 move(hero.z == 0 ? 0 : along(BgMoveZ, moved.z), along(BgMoveY, moved.y));
    if (move != oriM_) object().get<ChangeMaterialOffest>()->setMove(move.x, move.y);
    oriM_ = move;
}

// ---------------------------------------------------------------- WorldPosition

void WorldPosition::onEnable() {
    if (!Player::Instance) return;
    const SceneObject& hero = Player::Instance->object();
    postion_ = hero.position() + disPosition * Vec3(1, 1, hero.forward().z);
    if (!beGround) object().setPosition(postion_);
}

void WorldPosition::onFrame() {
    if (!beGround || !Player::Instance) return;
    const SceneObject& hero = Player::Instance->object();
    const auto board = world().physics->ray(hero.position(), -hero.up(), 10, ConstData::BoardLayerMask);
    const float ground = board ? board->object->position().y : 0;
    object().setPosition({postion_.x, ground + disPosition.y, postion_.z});
}
