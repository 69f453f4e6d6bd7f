#pragma once
#include "progress/TeachStep.h"
#include "screens/title_chapters/TeamPage.h"

class Item;

/// The last look before a stage: what to reach, what drops, who goes, and whether they are strong enough.
class PanelChapterGoal_new : public TeamPage {
public:
    Need<Text> txt_Level;
    std::vector<Ref<SceneObject>> obj_Goals;
    std::vector<Ref<Text>> txt_Goals;
    Need<Text> txt_Power, txt_tuijian;
    std::vector<Ref<Item>> items; ///< what may drop
    Need<SceneObject> gObjTips;
    Need<Text> textTips;
    Need<SceneObject> obj_PowerJudge; ///< asks whether to go all the same
    TeachStep starGame2;

    void RefreshPage() override;
    void UpdateNewGoal();

    void Onclick();
    void RolePowerJudge();
    void OnclickQixingStar();
    void OnclickCloseJudge();
    void StartGame();
    void OnClickSweep();
    void OnClickBack();

    void onEnable() override;

    FIELDS(PanelChapterGoal_new, txt_Level, obj_Goals, txt_Goals, txt_Power, txt_tuijian, items, gObjTips, textTips,
           obj_PowerJudge, starGame2)
    OPERATIONS(PanelChapterGoal_new, Onclick, OnclickQixingStar, OnclickCloseJudge, OnClickSweep, OnClickBack)

private:
    void ShowDrops();
    int RecommendedPower() const;
};
