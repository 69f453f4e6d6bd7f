#pragma once
#include "screens/pets_skills_relics/PetUpgrade.h"

class PanelSelectPet;
class SkillPanel;

/// The upgrades of the current pet, over the pets' page: its levels on one tab, its stars on the other, and what it can
/// do. A film lends it for a stage.
class PanelPetUpdate : public PetUpgrade {
public:
    Need<PanelSelectPet> panelSelectPet;
    Need<SceneObject> updateContent; ///< comes when the pet has made room

    // ---- the tabs and what lies on them
    Need<SceneObject> Propty, UpStar;
    Need<SceneObject> ProptyAndUpStar, UpstarAndPropty; ///< lit: values, stars
    Need<SceneObject> obj_Content, obj_MidDown;
    Need<SceneObject> obj_UpStarDetail;
    Need<SceneObject> btnUpStart;
    Need<SceneObject> obj_RedPoint;       ///< the next star can be had
    Need<Text> txt_CurKeji, textCostKeji; ///< tech genes: owned, and for the next star
    Need<SceneObject> obj_MaxStar;

    Need<SkillPanel> obj_SkillPanel;
    Need<SceneObject> obj_Video;            ///< lends the pet
    std::vector<Ref<SceneObject>> txt_Trys; ///< on trial, by pet

    int Pet() const override;
    void UpdateDisplay() override;
    bool CheckRedPoint() const;

    /// Another pet has come into view.
    void ChangePet();

    void OnclickPropty() { ShowTab(false); }
    void OnclickUpStar() { ShowTab(true); }
    void OnClickUpStar();
    void OnclickVideo();
    void OnclickSkill();

    void onEnable() override;
    void onFrame() override;

    FIELDS(PanelPetUpdate, panelSelectPet, updateContent, Propty, UpStar, ProptyAndUpStar, UpstarAndPropty, obj_Content,
           obj_MidDown, obj_UpStarDetail, btnUpStart, obj_RedPoint, txt_CurKeji, textCostKeji, obj_MaxStar,
           obj_SkillPanel, obj_Video, txt_Trys)
    OPERATIONS(PanelPetUpdate, OnclickPropty, OnclickUpStar, OnClickUpStar, OnclickVideo, OnclickSkill)

protected:
    void Grown() override;
    void Won() override;
    const char* PageName() const override { return "宠物界面"; }

private:
    Sequence DisplayProsperity();
    void ShowTab(bool isStars);
    void Raised(int sign); ///< by a level (0) or a star (1)
    void CountPower();

    double hidePowerTm = 0;
};
