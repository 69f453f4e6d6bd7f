#include "stage/SokobanBox.h"

#include "combat/Player.h"
#include "engine/physics/Collider.h"

static const Registered<SokobanBox> registeredSokobanBox;

void SokobanBox::onFrame() {
    if (!Player::Instance) return;
    // He carries the one he pushes, so it mustn't stop him.
    object().get<Collider>()->setTrigger(!isNeedClimb && Player::Instance->SokobanBox == Ref(this));
}

void SokobanBox::onTriggerEnter(SceneObject& other) {
    if (other.tag == "Box") isNeedClimb = true;
}
