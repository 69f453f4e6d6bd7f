#include "stage/EnemySpringPath.h"

#include "foundation/MyBezier.h"

static const Registered<EnemySpringPath> registeredEnemySpringPath;

void EnemySpringPath::onCreate() {
    const auto arc = MyBezier::GetBezier({pathPointTFs.begin(), pathPointTFs.end()});
    realPoints.assign(arc.begin(), arc.end());
}

Tween& EnemyPathBase::SetPathMove(SceneObject& moveTF) const {
    const Path way{.points = realPoints};
    Tween& move = timeValue == TimeValue::speed ? tweenPathAtSpeed(moveTF, way, speed) : tweenPath(moveTF, way, speed);
    if (loopMode == LoopMode::loop) move.loops(-1);
    if (loopMode == LoopMode::yoyo) move.loops(-1, LoopType::Yoyo);
    return move.ease(Ease::Linear);
}
