#include "stage/ActionScripts.h"

#include "combat/RoleBase.h"

static const Registered<SetEnemyInterrupt> registeredActionScripts;

void SetEnemyInterrupt::onCreate() { roleBase = object().inParents<RoleBase>(); }
void SetEnemyInterrupt::onEnable() { roleBase->SetInterrupt(interruptTm, true); }
