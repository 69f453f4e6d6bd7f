#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

class Item;

/// What an achievement counts.
enum class Deed : int { PassedStages, PassedHardStages, Stars, Heroes, Pets, HeroLevel, HardStars, GrownHeroes };

/// A deed that pays gold once.
struct Achievement {
    std::string name;    ///< also what it is remembered by
    std::string content; ///< what is to be done, for those without a bar
    Deed deed = Deed::PassedStages;
    bool isBar = true; ///< shows how far it is done
    int goalNum = 1;
    int rewardNum = 0; ///< gold

    int achieveNum() const; ///< how far it is done, up to the goal
    bool isAchieve() const; ///< the reward was taken
    bool canGet() const { return achieveNum() == goalNum && !isAchieve(); }

    FIELDS(Achievement, name, content, deed, isBar, goalNum, rewardNum)
};

/// A row of the achievements.
class AchievementCell : public Component {
public:
    Need<SceneObject> imgStatusDim, imgStatusGet; ///< the row's looks, before and after the reward
    Need<Item> item;
    Need<Text> textName, textContent, textBar;
    Need<SceneObject> bar;
    Need<Image> imgBar;
    Need<SceneObject> btnReceive, goTick;

    void SetDisplay(const Achievement& achievement);
    void OnClickReveive();

    FIELDS(AchievementCell, imgStatusDim, imgStatusGet, item, textName, textContent, textBar, bar, imgBar, btnReceive,
           goTick)
    OPERATIONS(AchievementCell, OnClickReveive)

private:
    Achievement shown;
};

/// All that can be achieved: what pays now comes first, what has paid last.
class PanelAchieve : public Component {
public:
    Need<SceneObject> rectGrid; ///< the rows
    std::vector<Achievement> achievement;

    void OnClickClose();

    void onEnable() override;
    void onStart() override;

    FIELDS(PanelAchieve, rectGrid, achievement)
    OPERATIONS(PanelAchieve, OnClickClose)
};

/// On a button that leads there: a mark while an achievement pays.
class AchieveSign : public Component {
public:
    Need<SceneObject> due;

    void onFrame() override;

    FIELDS(AchieveSign, due)
};
