#include "foundation/ToCome.h"
#include "hud/BiontHp.h"
#include "hud/Combo.h"
#include "hud/Damage.h"
#include "hud/GetHurt.h"
#include "hud/Miss.h"
#include "hud/MonsterBloodBar.h"
#include "hud/TimeReduce.h"

static const Registered<Damage, GetHurt, Miss, Combo, TimeReduce, BiontHp, MonsterBloodBar> registeredFloating;

void Damage::SetEnemyNum(Enemy&, int) { throw ToCome("Damage::SetEnemyNum"); }
void Damage::SetNum(int) { throw ToCome("Damage::SetNum"); }
void GetHurt::SetImaNum(int) { throw ToCome("GetHurt::SetImaNum"); }
void Miss::SetInit() { throw ToCome("Miss::SetInit"); }
void Miss::SetInit(bool) { throw ToCome("Miss::SetInit"); }
void Miss::SetInit(Enemy&, int) { throw ToCome("Miss::SetInit"); }
void Combo::SetConboNum(int) { throw ToCome("Combo::SetConboNum"); }
void TimeReduce::showTimeNum(float, float) { throw ToCome("TimeReduce::showTimeNum"); }
void BiontHp::setFatherTF(RoleBase&, float, float) { throw ToCome("BiontHp::setFatherTF"); }
