#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "progress/ProgressRecords.h"
#include "progress/TeachStep.h"

/// The three skills of each hero: what they do now and at the next level, for star dust. A skill opens with a star and
/// never gets above its hero's level.
class PanelSkill_New : public Component {
public:
    static constexpr int Skills = SavePlayer::Skills;

    std::array<Need<Text>, Skills> txt_SkillNames;
    std::array<Need<Image>, Skills> SkillIcons;
    std::array<Need<SceneObject>, Skills> obj_Locks, obj_Selects;
    std::array<Need<SceneObject>, Skills + 1> redPoints; ///< can be raised: each skill, and on the button

    // ---- the skill in view
    Need<Text> curSkillName, txt_Level, txt_Describe;
    Need<Text> txt_NextSkill; ///< what the next level does
    Need<Image> curSkillIcon;
    Need<SceneObject> btnUpGrade, btnUpMax;
    Need<SceneObject> btnBuy;    ///< the hero first
    Need<Text> textGold;         ///< star dust: owned, and needed
    Need<SceneObject> obj_video; ///< raises it for nothing

    // ---- the hero in view
    Need<Text> txt_RoleName, txt_RoleLevel;
    std::vector<Ref<SceneObject>> obj_roles, obj_SelectRoles, obj_RoleLocks;

    std::vector<std::string> stringSkillDescribe; ///< by hero, three each
    TeachStep upSkill1, upSkill2;

    /// Draws the page anew from the progress and the wallet.
    void RefreshPage();
    void RefreshModel(); ///< only who is in view
    /// The next level can be paid for now: the red point.
    static bool CheckCanUp(int roleId, int skillId);
    /// A film would raise it, or any of his.
    static bool HasFilmFor(int hero, int skill);
    static bool HasFilmFor(int hero);

    /// Turns to the first skill that can be raised now: paid for, or else by a film.
    void ChooseGrowing();

    void OnClickLevelUp();
    void LevelUp(int i);
    void OnclickVideo();
    void OnclickLeft() { Step(-1); }
    void OnclickRight() { Step(1); }
    void OnclickRole(int i);
    void OnclickSkill(int i);
    void OnclickLock(int i);
    void OnClickBack();

    void onEnable() override;
    void onStart() override;

    FIELDS(PanelSkill_New, txt_SkillNames, SkillIcons, obj_Locks, obj_Selects, redPoints, curSkillName, txt_Level,
           txt_Describe, txt_NextSkill, curSkillIcon, btnUpGrade, btnUpMax, btnBuy, textGold, obj_video, txt_RoleName,
           txt_RoleLevel, obj_roles, obj_SelectRoles, obj_RoleLocks, stringSkillDescribe, upSkill1, upSkill2)
    OPERATIONS(PanelSkill_New, OnClickLevelUp, OnclickVideo, OnclickLeft, OnclickRight, OnclickRole, OnclickSkill,
               OnclickLock, OnClickBack)

private:
    void ShowSkills();
    void ShowChosen();
    void Step(int way);
    bool IsHeroTooLow(int skill) const;
    int& LevelOf(int skill) const;
    int CapOf(int skill) const;

    int curIndex = 0; ///< the skill
};
