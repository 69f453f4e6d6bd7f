#pragma once
#include "engine/physics/Collider.h"

/// An invisible wall that stands only in some of the hero's states.
class BlockCollider : public Component {
public:
    void SetBlock(bool isBlock) { boxCollider->setEnabled(isBlock); }

    void onCreate() override;
    void onDisable() override;

private:
    Ref<Collider> boxCollider;
};
