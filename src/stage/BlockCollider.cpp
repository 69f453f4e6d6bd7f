#include "stage/BlockCollider.h"

#include "stage/LevelManger.h"

static const Registered<BlockCollider> registeredBlockCollider;

void BlockCollider::onCreate() {
    boxCollider = object().get<Collider>();
    SetBlock(false);
    LevelManger::Instance->AddToColliders(*this);
}

void BlockCollider::onDisable() {
    if (LevelManger::Instance) LevelManger::Instance->RemoveCollider(*this);
}
