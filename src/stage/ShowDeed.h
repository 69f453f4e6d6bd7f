#pragma once
#include "engine/animation/Animator.h"

/// Lets the player see what a mechanism has just done: its animator, or the nearest above it, plays a state of this
/// name, if it has one.
inline void ShowDeed(const SceneObject& mechanism, std::string_view state) {
    const Ref<Animator> body = mechanism.inParents<Animator>();
    if (body && body->has(state)) body->replay(state);
}
