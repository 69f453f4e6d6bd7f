#include "stage/PathBase.h"

static const Registered<PathBase, SpringPath, GuidingLine> registeredPaths;

Tween& PathWalk::Walk(SceneObject& moveTF, const Path& way) const {
    Tween& move = timeValue == TimeValue::speed ? tweenPathAtSpeed(moveTF, way, speed) : tweenPath(moveTF, way, speed);
    if (loopMode == LoopMode::loop) move.loops(-1);
    if (loopMode == LoopMode::yoyo) move.loops(-1, LoopType::Yoyo);
    return move.ease(Ease::Linear);
}

std::vector<Vec3> PathBase::getMovePoints() const {
    std::vector<Vec3> points;
    for (std::size_t i = startPointI; i < pathPointTFs.size(); ++i) points.push_back(pathPointTFs[i]->position());
    return points;
}

Tween& PathBase::SetPathMove(SceneObject& moveTF) const {
    Path way{getMovePoints(), pathType, isClosePath, {lockPosition.x, lockPosition.y, lockPosition.z}};
    if (!isMoveToPath) moveTF.setPosition(way.points.at(0));
    return Walk(moveTF, way);
}
