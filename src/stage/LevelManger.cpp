#include "stage/LevelManger.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "progress/DataManager.h"

static const Registered<LevelManger> registeredLevelManger;

Ref<LevelManger> LevelManger::Instance;

void LevelManger::onStart() {
    object().keepAcrossScenes();
    Log::info("EnterLevelManger{}", realTime());
    Instance = this;
    Log::info("OutLevelManger{}", realTime());
}

int LevelManger::SelectLastPet() const {
    const auto& pets = DataManager::Instance->_savePets;
    for (int i = static_cast<int>(pets.size()) - 1; i >= 0; --i)
        if (pets[i].isHave) return i;
    return 0;
}
