#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

/// A hero of the team, summed up: his face, name, level and stars.
class RoleDetial : public Component {
public:
    Need<SceneObject> obj_curRole;
    Need<Image> Icon;
    Need<Text> txt_Level, txt_Name;
    std::vector<Ref<SceneObject>> stars;
    std::vector<Asset<Sprite>> spLantaixia; ///< by hero

    void Init(int id);

    FIELDS(RoleDetial, obj_curRole, Icon, txt_Level, txt_Name, stars, spLantaixia)
};

/// Lost: who fought, what was wanted, and the ways to get stronger or back.
class PanelFailure_New : public Component {
public:
    std::array<Need<RoleDetial>, 2> roleArrays;
    std::array<Need<Text>, 3> textTarget;
    std::array<Need<SceneObject>, 3> obj_goalStar;
    Need<SceneObject> obj_StarParent;

    void InitDisplay();
    void OnClickRepeat();
    void OnClickStrength();

    void onStart() override;

    FIELDS(PanelFailure_New, roleArrays, textTarget, obj_goalStar, obj_StarParent)
    OPERATIONS(PanelFailure_New, OnClickRepeat, OnClickStrength)

private:
    bool isLeaving = false;
};
