#pragma once
#include "engine/SceneObject.h"
#include "engine/canvas/Image.h"

class Enemy;

/// A number that says what a blow took: over the enemy, or the large one of a quick-time event.
class Damage : public Component {
public:
    float showTime = 0.5F;            ///< real seconds
    std::vector<Ref<Image>> imgNum;   ///< a digit each, the highest first
    std::vector<Asset<Sprite>> spNum; ///< 0 to 9

    void SetEnemyNum(Enemy& enemy, int num);
    void SetNum(int num); ///< the large one; it stays until the last number's time is over

    FIELDS(Damage, showTime, imgNum, spNum)
};
