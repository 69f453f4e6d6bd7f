#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "foundation/EnumUIType.h"
#include "progress/TeachStep.h"

class SlideEventTrigger;

/// The older journey, spare: a ring of six planets, turned by strokes, arrows and taps. The one in front is entered.
/// Its template is "UI/PanelSelectChapter".
class PanelSelectChapter : public Component {
public:
    static constexpr int Planets = 6;

    std::array<Need<SceneObject>, Planets> tfChapter, tfCapterLayer; ///< the planets, each in a layer of its own
    std::array<Need<SceneObject>, Planets> effect, gObjEffectFour;   ///< both mark the one in front
    std::array<Need<SceneObject>, Planets - 1> goChapterLock;        ///< from the second on
    std::vector<Asset<Sprite>> spChapterName;
    Need<SceneObject> goChapterName;
    Need<Image> imgChapterName, imgTextChapterName; ///< its plate, grey for a locked one, and its name
    Need<SceneObject> tips;
    Need<Text> textTips;
    Need<SlideEventTrigger> slider;

    TeachStep selectStar;

    int firstIndex = 0; ///< the planet in front
    int unLockNum = 1;  ///< so many are open

    void OnClickStar(int planet);
    void OnClickBefore() { Turn(-1); }
    void OnClickNext() { Turn(1); }
    void OnClickStart() { Enter(firstIndex); }
    void OnClickBack();
    void OnClickBossChallenge();
    void OnClickParadiseLost();
    void OnClickDraw();
    void OnClickAchievement();

    void onCreate() override;
    void onEnable() override;
    void onStart() override;

    FIELDS(PanelSelectChapter, tfChapter, tfCapterLayer, effect, gObjEffectFour, goChapterLock, spChapterName,
           goChapterName, imgChapterName, imgTextChapterName, tips, textTips, slider, selectStar)
    OPERATIONS(PanelSelectChapter, OnClickStar, OnClickBefore, OnClickNext, OnClickStart, OnClickBack,
               OnClickBossChallenge, OnClickParadiseLost, OnClickDraw, OnClickAchievement)

private:
    int SlotOf(int planet) const { return (planet - firstIndex + Planets) % Planets; } ///< 0 is the front
    void Enter(int planet);
    void Turn(int steps); ///< below 0: back
    Sequence SwitchingStar(int steps);
    void Place(double seconds);
    void ShowFront(bool isShown);
    void GoTo(EnumUIType page);

    double changeTime = 0; ///< until then it is turning
};
