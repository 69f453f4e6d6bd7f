#include "progress/DataManager.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "foundation/ConfigData.h"
#include "foundation/Texts.h"

#include <algorithm>

static const Registered<DataManager> registered;

Ref<DataManager> DataManager::Instance;

void DataManager::onCreate() {
    Log::setGameLines(false);
    object().keepAcrossScenes();
    Instance = this;

    ListStoredFields();
    SetLoadData();
    SetSaveData();
    if (_savePets[0].isHave) curPetI = 0;
}

void DataManager::LoadGiftConfig() {
    for (const auto& [id, gift] : ConfigData::Instance().giftConfigData)
        for (const std::string_view award : split(gift.awards, ';')) {
            const auto parts = split(award, ',');
            const auto item = readInt(parts.front());
            const auto count = parts.size() > 1 ? readInt(parts[1]) : std::nullopt;
            if (item && count)
                giftDataConfig[id].push_back({static_cast<ItemIdEnum>(*item), *count});
            else
                Log::fault("gift {}: \"{}\" is no item and count", id, award);
        }
}

bool DataManager::isHavePet() const {
    return std::any_of(_savePets.begin(), _savePets.end(), [](const PetProperty& pet) { return pet.isHave; });
}

void DataManager::AllUnLock(int appointChapter, bool mayTakeBack) {
    for (int* passed : {&savePassChapterI, &savePassHardChapterI}) {
        const int stage = std::min(appointChapter, ChapterMaxNum - 1);
        *passed = mayTakeBack ? stage : std::max(*passed, stage);
    }
    isPassStartCG = isTeachLevelUp = isOpenChapter4 = true;
    isBeBite = isBeSwallow = isSetFatal = isOrganTip = isNoHpChangePet = true;
    isNoDead = isTryUseKuituen = false;
    isFirstHurt = isFirstQte = isFirstPetSkill = isFirstChangePet = false;
    controlKind = 1;
    curPetI = 0;
}

void DataManager::PlayPetAsHero() {
    curPetI = 0;
    _savePets[0].petLevel = _savePlayers[0].level;
    _savePets[0].petStageI = _savePlayers[0].stageI;
}

Sequence DataManager::GameDelayTime(float delaytime) {
    if (world().clock.scale() == 0)
        co_await realSeconds(delaytime);
    else
        co_await seconds(delaytime);
}
