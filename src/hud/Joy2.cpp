#include "hud/Joy2.h"

#include "engine/World.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rect.h"
#include "engine/input/Input.h"
#include "foundation/UIManager.h"
#include "hud/GamePanel.h"

static const Registered<Joy2> registeredJoy2;

void Joy2::LetGo() {
    TouchPad::LetGo();
    isClickLeft = isClickRight = false;
}

void Joy2::onPointerDown(PointerEvent& event) {
    TouchPad::onPointerDown(event);
    Follow(event.position);
}

void Joy2::onPointerUp(PointerEvent& event) {
    TouchPad::onPointerUp(event);
    if (const Finger* other = Held()) Follow(other->position);
}

void Joy2::Follow(Vec2 position) {
    const std::optional<Vec2> relativePosition = rtJoy2->pointAt(Vec2(world().interface->toWorld(position)));
    if (!relativePosition || relativePosition->x == 0) return;
    isClickRight = relativePosition->x > 0;
    isClickLeft = !isClickRight;
}

bool Joy2::IsCovered() {
    const UIManager& panels = UIManager::mInstance();
    return panels.IsOpen(EnumUIType::PanelTutorial) || panels.panelGame->OrganRect->isActive();
}

void Joy2::Hold(bool& half, bool isHeld) {
    half = isHeld;
    if (IsCovered()) isClickLeft = isClickRight = false;
}

void Joy2::PadControl() {
    const Finger* held = Held();
    if (held && held->movement != Vec2(0)) {
        if (IsCovered())
            isClickLeft = isClickRight = false;
        else
            Follow(held->position);
    }
    Steer(isClickRight - isClickLeft);
}
