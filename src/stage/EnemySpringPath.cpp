#include "stage/EnemySpringPath.h"

#include "foundation/MyBezier.h"

static const Registered<EnemySpringPath> registeredEnemySpringPath;

void EnemySpringPath::onCreate() {
    const auto arc = MyBezier::GetBezier({pathPointTFs.begin(), pathPointTFs.end()});
    realPoints.assign(arc.begin(), arc.end());
}
