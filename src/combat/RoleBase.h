#pragma once
#include "engine/SceneObject.h"

enum class RoleBaseType : int {
    Player = 0,
    Pet = 1,
    SpaceShip = 2, ///< the one to guard
    NormalEnemy = 3,
    Boss = 4,
    FlyShoot = 5, ///< an enemy of the vehicle stages
};

/// The base of every fighting body.
class RoleBase : public Component {
public:
    RoleBaseType roleBaseType = RoleBaseType::Player;
    std::vector<Ref<SceneObject>> bodyObjs; ///< the visible parts

    void SetBody(bool isShow) {
        for (const Ref<SceneObject>& part : bodyObjs) part->setActive(isShow);
    }

    /// Tints the body; enemies do.
    virtual void SetColor(Color) {}

    FIELDS(RoleBase, roleBaseType, bodyObjs)
};
