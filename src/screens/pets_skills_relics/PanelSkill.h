#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "progress/ProgressRecords.h"

/// The plain page of skills, all three at once, for gold and star dust. Templates may put it in the place of
/// `PanelSkill_New`. The hero it browses to is forgotten when it closes.
class PanelSkill : public Component {
public:
    static constexpr int Skills = SavePlayer::Skills;

    Need<SceneObject> btnExit, btnLeft, benRight;

    Need<Text> textHeroName, textHeroLevel, textFeature;
    std::vector<Ref<SceneObject>> hero;                          ///< figures
    std::vector<std::string> stringFeature, stringSkillDescribe; ///< by hero; three for each hero

    // ---- by skill
    std::array<Need<Image>, Skills> imgSkill;
    std::array<Need<Text>, Skills> textSkillName, textSkillLevel, textDescribe, textHurt;
    std::array<Need<SceneObject>, Skills> btnLevelUp, gObjCost, gObjMax; ///< the last two in each other's place
    std::array<Need<Text>, Skills> textGold, textDust, textHaveDust;
    std::array<Need<SceneObject>, Skills> gObjeBtnEffect;
    std::array<Need<SceneObject>, Skills - 1> objLock; ///< over the second and the third, until the hero has grown
    Need<SceneObject> objTips;                         ///< says so

    void UpdateShow();
    void OnClickLevelUp(int i);
    void LevelUp(int i);
    void OnClickBefore() { Step(-1); }
    void OnClickAfter() { Step(1); }
    void OnClickExit();

    void onEnable() override;
    void onStart() override;
    void onFrame() override;

    FIELDS(PanelSkill, btnExit, btnLeft, benRight, textHeroName, textHeroLevel, textFeature, hero, stringFeature,
           stringSkillDescribe, imgSkill, textSkillName, textSkillLevel, textDescribe, textHurt, btnLevelUp, gObjCost,
           gObjMax, textGold, textDust, textHaveDust, gObjeBtnEffect, objLock, objTips)
    OPERATIONS(PanelSkill, OnClickLevelUp, OnClickBefore, OnClickAfter, OnClickExit)

private:
    void ShowSkill(int i);
    void Step(int way);

    int saveLantaixiaI = 0; ///< the hero before the page opened
    double saveTime = 0;    ///< of the last click on a level-up, in real seconds
};
