#pragma once
#include "engine/canvas/Image.h"
#include "stage/LevelInfor.h"

/// Shows beside a goal's words what it counts: a heart, a clock, a skull.
class GoalSign : public Component {
public:
    Need<Image> image;
    std::vector<Asset<Sprite>> signs; ///< by `ChapterGoalType`
    bool isForStar = true;            ///< else the goal is one of those that win the stage
    int number = 0;                   ///< which of them

    void UpdateDisplay(); ///< also when another stage is chosen while it shows

    void onEnable() override { UpdateDisplay(); }

    FIELDS(GoalSign, image, signs, isForStar, number)
};
