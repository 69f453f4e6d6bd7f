#pragma once
#include "engine/SceneObject.h"
#include "engine/effects/Tweens.h"

/// A way for enemies, walked once or again and again.
class EnemyPathBase : public Component {
public:
    enum class TimeValue : int {
        time = 0,  ///< `speed` is the seconds it takes
        speed = 1, ///< `speed` is in units a second
    };
    enum class LoopMode : int { none = 0, loop = 1, pingPong = 2, random = 3, yoyo = 4 };

    std::vector<Need<SceneObject>> pathPointTFs;
    std::vector<Vec3> realPoints;
    TimeValue timeValue = TimeValue::speed;
    LoopMode loopMode = LoopMode::none;
    float speed = 0;

    /// Moves an object along the way. The caller sets what happens at the end.
    Tween& SetPathMove(SceneObject& moveTF) const;

    FIELDS(EnemyPathBase, pathPointTFs, timeValue, loopMode, speed)
};

/// The jump onto a `GroundBoard` from its neighbour: an arc from the first point to the third, bent by the second.
class EnemySpringPath : public EnemyPathBase {
public:
    void onCreate() override;

    FIELDS(EnemySpringPath)
};
