#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Text.h"
#include "progress/DataManager.h"
#include "screens/title_chapters/StarChest.h"

class PanelChapterGoal_new;

/// One of the planet's stages in the row of the older preparation. A tap chooses it.
class StageChoice : public Component {
public:
    Need<Text> textChapter;
    Need<SceneObject> imgLock, gObjSelect;
    std::array<Need<SceneObject>, 3> star;

    int stage = 0;

    void Init(int itsStage);
    void OnClickSetChapter();

    FIELDS(StageChoice, textChapter, imgLock, gObjSelect, star)
    OPERATIONS(StageChoice, OnClickSetChapter)
};

/// The older preparation, spare: it is opened for a whole planet. Beside the newer one on its template,
/// "UI/PanelChapterGoal", it adds the planet's stages, their star chest, and a pet for whoever can't grow otherwise.
class PanelChapterGoal : public Component {
public:
    Need<PanelChapterGoal_new> page;
    std::array<Need<StageChoice>, DataManager::StagesOfPlanet> btnChapter;
    Need<StarChest> chest;
    std::array<StarChest::BoxItem, DataManager::Planets> boxItem; ///< what is in it, by planet
    Need<SceneObject> btnLevelUp;                                 ///< offers the pet
    Need<Text> textDiamond;

    void UpdateDisplay();
    void OnClickLevelUp();
    void OnClickBack();

    /// Begins with the planet's next stage to play, or the one played last.
    static void ChooseStage();

    void onCreate() override { ChooseStage(); }
    void onEnable() override;

    FIELDS(PanelChapterGoal, page, btnChapter, chest, boxItem, btnLevelUp, textDiamond)
    OPERATIONS(PanelChapterGoal, OnClickLevelUp, OnClickBack)

private:
    void UpdatePropel();

    int petI = -1; ///< on offer; -1: none
};
