#include "stage/TentacleSpawnPos.h"

#include "stage/LevelManger.h"

static const Registered<TentacleSpawnPos> registeredTentacleSpawnPos;

void TentacleSpawnPos::onStart() { LevelManger::Instance->AddTentacleSpawnPos(*this); }
