#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"

/// The way through the stage from "StartPoint" to "EndPoint", with the hero and the enemies on it.
class GameMap : public Component {
public:
    Need<Rect> posLTX;           ///< the hero
    Need<SceneObject> posEnermy; ///< holds the enemies
    Ref<SceneObject> posBoss;    ///< a boss, for who wants to announce him: hidden as the stage begins
    Need<Rect> mapStart, mapEnd;
    Need<Image> imgPassed; ///< what lies behind the hero

    void onEnable() override;
    void onLateFrame() override { UpdateMap(); } ///< what has just been shown counts, too

    FIELDS(GameMap, posLTX, posEnermy, posBoss, mapStart, mapEnd, imgPassed)

private:
    void UpdateMap();
    void Place(Rect& marker, const SceneObject& who) const;

    float startZ = 0, mileage = 0;
    std::vector<Ref<Rect>> emList; ///< markers, used again
};
