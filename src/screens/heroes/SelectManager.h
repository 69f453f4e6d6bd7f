#pragma once
#include "engine/SceneObject.h"
#include "engine/Sequence.h"

class UIRole;

/// The stage behind the hero and the pet pages: models that are made when first needed, and a camera that glides
/// between its views. It is made with the title and stays.
class SelectManager : public Component {
public:
    static Ref<SelectManager> self;

    Need<SceneObject> cameraTf, bg, tai;        ///< camera, background and the pets' platform
    Need<SceneObject> myTF;                     ///< the camera itself, which can leave its place for a moment
    Need<SceneObject> allRole, allPet;          ///< what holds the models
    std::vector<Ref<SceneObject>> role, pet;    ///< their templates
    Vec3 Pos_selectRole{0.3F, 0.27F, -2.26F};   ///< the camera for heroes, from the stage's own place
    Vec3 Pos_selectPet{0, 0, -3.4F};            ///< the camera for pets, from the stage's own place
    std::vector<Ref<UIRole>> uiPlayers, uiPets; ///< the models so far, by hero and pet

    // ---- the corner where the skills of a hero on trial are shown
    Need<SceneObject> cameraSkill, skillRole, skillEffectParent; ///< its camera; what holds the model, and his effects
    std::vector<Ref<SceneObject>> Skillrole;                     ///< the models' templates, by hero
    int CurSKill = 0;                                            ///< the skill that is shown

    int nowPage = 1;       ///< where relics and skills lead back to: 1 heroes, 2 pets
    bool isUpdate = false; ///< a pet is being upgraded
    double nextOffer = 0;  ///< real time until which nobody is offered the day's video again

    void Close();
    void OpenNowPage() const; ///< the page that led to relics or skills
    void OpenChapterPage();   ///< leaves the stage for the planets
    void ClosePet();          ///< also one who is still on his way here
    void CloseRole();

    // ---- heroes
    void StartLantaixia();
    /// Shows the current hero alone.
    void ChangeRole(bool isUpdataPanel);
    Ref<UIRole> CurrentHero() const;
    void SetIdle();
    void SetOnlyIdle();
    void SetComeIn();
    void UpdateWeapon(); ///< he takes the weapon that he carries now
    /// Into a hero's upgrade, or back.
    void UpdateCamera(Vec3 move, bool isToUpdate);
    void MoveCamera(Vec3 move); ///< glides to another place
    /// A hero's entrance hides the page's buttons.
    void AnimatorBtnShow(bool isTrue);
    void PlaceCamera(Vec3 way, Vec3 angles); ///< out of its place, at once

    // ---- a hero on trial
    void StartSkill();
    void ExitSkill();

    // ---- pets
    void StartPet();
    void ShowPet();
    void movePet(bool isRight, bool hasTai);
    void PetUpdateCamera(Vec3 move, bool isToUpdate);
    void retunPet();
    void PetClickAni(); ///< a tap on the pet

    void onCreate() override;
    void onFrame() override;
    void onDisable() override { PlaceCamera(Vec3(0), Vec3(0)); }

    FIELDS(SelectManager, cameraTf, myTF, bg, tai, cameraSkill, skillRole, skillEffectParent, allRole, allPet, role,
           Skillrole, pet, Pos_selectRole, Pos_selectPet)

private:
    void JumpToStage(); ///< the reduced build's way
    Ref<UIRole> Make(const std::vector<Ref<SceneObject>>& templates, int index, SceneObject& under);
    Sequence EnterPet();
    Sequence Appear();
};
