#include "combat/SpecialAttack.h"

#include "combat/AttackParam.h"

const SpecialAttack& SpecialAttack::rolled() const {
    static const SpecialAttack none;
    return comesTrue(specialTypeRate) ? *this : none;
}
