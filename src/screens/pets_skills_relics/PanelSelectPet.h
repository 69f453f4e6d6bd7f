#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Text.h"
#include "foundation/EnumUIType.h"

class BtnShowCost;
class PanelPetUpdate;
class SlideEventTrigger;

/// The pets: the one in view goes along into the stages. Over it lies the view in which pets grow, and in which those
/// that the player doesn't have yet are won.
class PanelSelectPet : public Component {
public:
    Need<SlideEventTrigger> Slide;
    std::vector<Ref<SceneObject>> points2; ///< by pet, each with its normal and its lit look
    Need<Text> textTitle;
    Need<SceneObject> self;                            ///< what the upgrades cover
    std::vector<Ref<SceneObject>> obj_AllPetStarArray; ///< a row of empty stars, by pet
    std::vector<Ref<SceneObject>> obj_PetStars;        ///< the stars lit on that row
    Need<SceneObject> obj_Max;                         ///< shows instead of the stars when all are reached
    Need<BtnShowCost> btnOpenLevelUp;                  ///< into the upgrades, with the next level's price
    Need<SceneObject> obj_HaoLiBtn;                    ///< the day's gift
    Need<PanelPetUpdate> panelPetUpdate;
    Vec3 Oriv3MoveCamera{0}, Goalv3MoveCamera{0}, Rolev3MoveCamera{0}; ///< the camera: here, upgrading, and for heroes

    /// Draws everything anew; whoever changes something while the page is open calls it.
    void UpdateDisplay();

    void OnClickBefore() { Step(-1); }
    void OnClickNext() { Step(1); }
    void OnClickPoint(); ///< a tap on the pet: it shows its large form
    void OnclickPet(int i);
    void OnClickLevelUp();
    void OnClickBack();
    void OnClickStart();
    void OnClickWeapon();
    void OnClickSkill();
    void OnclickHoly();
    void OnclickDraw();
    void OnClickAchievement();
    void OnClickToWatchVideo();

    void onEnable() override;
    void onStart() override;
    void onDisable() override;

    FIELDS(PanelSelectPet, Slide, points2, textTitle, self, obj_AllPetStarArray, obj_PetStars, obj_Max, btnOpenLevelUp,
           obj_HaoLiBtn, panelPetUpdate, Oriv3MoveCamera, Goalv3MoveCamera, Rolev3MoveCamera)
    OPERATIONS(PanelSelectPet, OnClickBefore, OnClickNext, OnclickPet, OnClickLevelUp, OnClickBack, OnClickStart,
               OnClickWeapon, OnClickSkill, OnclickHoly, OnclickDraw, OnClickAchievement, OnClickToWatchVideo)

private:
    void Step(int way);
    void ChangeTo(int pet, bool isRight);
    void SetUpdate(bool isOpen);
    void GoTo(EnumUIType page, const char* button);

    double clickGapTime = -1; ///< real time of the last change of pets
};
