#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

/// A page on which the player picks the two heroes who go: the preparation of a stage, of a boss and of the gold mode.
class TeamPage : public Component {
public:
    std::vector<Ref<Image>> img_Roles;                              ///< the leader and his partner,
    std::vector<Ref<SceneObject>> obj_Role01Stars, obj_Role02Stars; ///< their stars,
    Need<Text> txt_Role01Name, txt_Role02Name, txt_Role01Level, txt_Role02Level;
    Need<SceneObject> obj_SelectRole; ///< the list to pick from,
    Need<SceneObject> trans_Parent;   ///< with its cells,
    Ref<SceneObject> roleItem;        ///< copies of this one

    virtual void RefreshPage() = 0;

    /// Opens or closes the list for a place in the team: 0 the leader, 1 the partner.
    void OnclickSelectRole(int index);
    void InitRole();
    void OnclickOnekeySelect();

    /// Takes one energy for a fight; without any it offers more and says no.
    static bool PayEnergy();

    FIELDS(TeamPage, img_Roles, obj_Role01Stars, obj_Role02Stars, txt_Role01Name, txt_Role02Name, txt_Role01Level,
           txt_Role02Level, obj_SelectRole, trans_Parent, roleItem)
    OPERATIONS(TeamPage, OnclickSelectRole, OnclickOnekeySelect)

protected:
    /// A leader who isn't the player's own makes way for the first hero.
    static void RepairTeam();
    void ShowTeam();
};

/// A hero in the list; a tap puts him into the place that is being filled.
class RoleItem : public Component {
public:
    Need<Image> curImag;
    Need<SceneObject> obj_Lock;
    int RoleID = 0;

    void Init(int id);
    void OnclickRole();

    FIELDS(RoleItem, curImag, obj_Lock)
    OPERATIONS(RoleItem, OnclickRole)
};
