#pragma once
#include "hud/BloodBar.h"

class QteMonsterBloodBar;

/// The boss's life on the battle display.
class MonsterBloodBar : public BloodBar {
public:
    Need<QteMonsterBloodBar> qmbb; ///< follows it

    MonsterBloodBar() : BloodBar(3, 3) {}

    void Init(float monsterHp, EnemyType enemyType) { Start(Blood::Of(monsterHp, enemyType)); }
    void GetHurt(float hurt); ///< heals below 0

    FIELDS(MonsterBloodBar, qmbb)
};
