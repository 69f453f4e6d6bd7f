#include "stage/EnemySpringPath.h"

#include "foundation/ToCome.h"

static const Registered<EnemySpringPath> registeredEnemySpringPath;

Tween& EnemyPathBase::SetPathMove(SceneObject&) const { throw ToCome("EnemyPathBase::SetPathMove"); }
void EnemySpringPath::onCreate() {}
