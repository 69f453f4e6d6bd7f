#pragma once
#include "engine/Field.h"

class SceneObject;

/// The lessons, by the panel whose control they teach.
enum class TeachEnum : int {
    PanelSelectLantaixia_StartGameCG = 0,
    GamePanel_Forward = 1, ///< the movement pad
    GamePanel_Corss = 2,   ///< the stick
    GamePanel_Attack = 3,
    PanelSelectLantaixia_StartGameNormal = 4,
    PanelSelectChapter_SelectStar = 5,
    PanelChapterGoal_Next = 6,
    PanelGift_Reward = 7,
    GamePanel_Skill0 = 8,
    GamePanel_QteStart = 9,
    GamePanel_ClimbForward = 10,
    GamePanel_ClimbCorss = 11,
    GamePanel_PetSkill = 12,
    GamePanel_ChangePet = 13,
    PanelSelectLantaixia_Upgrade0 = 14,
    PanelSelectLantaixia_Upgrade1 = 15,
    GamePanel_ReviveUpgrade = 16,
    PanelLantaixiaUpdate2_Upgrade = 17,
    GamePanel_FreeRevive = 18,
    GamePanel_QteBtn0 = 19,
    GamePanel_QteBtn1 = 20,
    DogBite = 21,
    NokanviSwallow = 22,
    PetTime = 23,
    GamePanel_QteAttack = 24,
    GamePanel_Rolling = 25,
    PanelSelectLantaixia_UpgradeStar0 = 26,
    PanelSelectLantaixia_UpgradeStar1 = 27,
    PanelSelectLantaixia_UpSkill0 = 28,
    PanelSkillUp_UpSkill1 = 29,
    PanelSkillUp_UpSkill2 = 30,
    PanelSkillUp_UpSkill3 = 31,
    PanelSkillUp_UpSkill4 = 32,
    PanelSelectChapter_Gold0 = 33,
    PanelSelectChapter_Res0 = 34,
    PanelBoss_Res1 = 35,
    PanelGold_Gold1 = 36,
    PanelWeapon_TeachStone0 = 37,
    PanelWeapon_TeachStone1 = 38,
    PanelWeapon_TeachStone2 = 39,
    PanelWeapon_TeachStone3 = 40,
    PanelWeapon_TeachStone4 = 41,
    PanelSelectLantaixia_StarGame0 = 42,
    PanelSelectChapter_StarGame1 = 43,
    PanelPanelChapterGoal_StarGame2 = 44,
    PanelSuccess_StarGame3 = 45,
    PanelLantaiXiaUpdate_TeachBack = 46,
};

/// What a place in the stage can teach.
enum class TriggerTeachEnum : int { Move = 0, Attack = 1, Climb = 2, PetSkill = 3, ChangePet = 4 };

/// A control that a lesson lifts out of its panel, and where it goes back to.
struct TeachStep {
    TeachEnum teachEnum = TeachEnum::PanelSelectLantaixia_StartGameCG;
    Ref<SceneObject> TeachTF;          ///< the control
    Ref<SceneObject> OriginalTopTF;    ///< the one it stands just above; none: it is its parent's first
    Ref<SceneObject> OriginalParentTF; ///< its parent
    bool setSortingOrder = false;      ///< it holds models or particles that must come along

    FIELDS(TeachStep, teachEnum, TeachTF, OriginalTopTF, OriginalParentTF, setSortingOrder)
};
