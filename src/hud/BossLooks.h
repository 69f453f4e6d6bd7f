#pragma once
#include "enemies/EnemyType.h"

/// Which of the display's name plates and heads belong to a boss; -1 for none.
struct BossLook {
    int name = -1, head = -1;
};
BossLook bossLook(EnemyType type);
