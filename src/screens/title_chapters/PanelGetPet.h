#pragma once
#include "engine/SceneObject.h"

class RoleBase;

/// A stage hands the player the first pet: closing this brings the pet into the fight.
class PanelGetPet : public Component {
public:
    void OnclickClose();
    void onEnable() override;

    OPERATIONS(PanelGetPet, OnclickClose)
};

/// A model that stands in for a fighter: his own body is hidden while it shows.
class DisplayRoleBase : public Component {
public:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

private:
    Ref<RoleBase> role;
};
