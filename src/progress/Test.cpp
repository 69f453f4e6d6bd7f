#include "progress/Test.h"

#include "progress/DataManager.h"

static const Registered<Test> registeredTest;

void Test::onEnable() { DataManager::Instance->ChangeItemCount(a, num); }
