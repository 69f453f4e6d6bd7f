#pragma once
#include "engine/SceneObject.h"
#include "stage/LevelManger.h"

#include <algorithm>

/// Keeps a big body's middle away from the doors of a closed room, or its arms would reach through them.
class RoomForBody : public Component {
public:
    float breadth = 4; ///< units to each side

    /// What is left of a way. One that a blow or a leap has set too near may only go back.
    Vec3 Leaves(Vec3 way) const {
        const float toRight = std::max(0.0F, ToDoor(true)), toLeft = std::max(0.0F, ToDoor(false));
        way.z = std::clamp(way.z, -toLeft, toRight);
        return way;
    }
    bool IsAtDoor(bool isRight) const {
        constexpr float Near = 0.05F;
        return ToDoor(isRight) < Near;
    }

    FIELDS(RoomForBody, breadth)

private:
    float ToDoor(bool isRight) const {
        return LevelManger::Instance->CurRoom().ToDoor(object().position().z, isRight) - breadth;
    }
};

/// Whether it can go no farther that way.
inline bool IsAtDoor(const SceneObject& body, bool isRight) {
    const Ref<RoomForBody> room = body.get<RoomForBody>();
    return room && room->IsAtDoor(isRight);
}
