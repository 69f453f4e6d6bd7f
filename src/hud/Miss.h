#pragma once
#include "engine/SceneObject.h"

class Enemy;
class RoleBase;

/// A word over a fighter whom a blow did not harm.
class Miss : public Component {
public:
    float showTime = 0.6F; ///< game seconds
    Need<SceneObject> imgPlayerMiss, imgEnemyMiss, imgDefense, imgRolling;

    void SetInit();                       ///< the hero dodged
    void SetInit(bool isRolling);         ///< the hero rolled out of it
    void SetInit(Enemy& enemy, int kind); ///< the enemy dodged (0) or blocked

    FIELDS(Miss, showTime, imgPlayerMiss, imgEnemyMiss, imgDefense, imgRolling)

private:
    void Show(const Ref<SceneObject>& word, const RoleBase& over);
};
