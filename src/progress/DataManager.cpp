#include "progress/DataManager.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "foundation/ConfigData.h"
#include "foundation/News.h"
#include "foundation/Texts.h"
#include "foundation/UIStart.h"
#include "progress/InitSet.h"

#include <algorithm>

static const Registered<DataManager> registeredDataManager;

Ref<DataManager> DataManager::Instance;

void DataManager::onCreate() {
    Log::setGameLines(false);
    object().keepAcrossScenes();
    Instance = this;

    // Tests and tools do without the interface and the developers' switches.
    if (const Ref<UIStart> interface = UIStart::instance) {
        panelShowTips = interface->panelShowTips;
        circlePanel = interface->circlePanel;
        UIPool = interface->UIPool;
    }
    ListStoredFields();
    SetLoadData();
    if (const Ref<InitSet> switches = InitSet::instance) {
        if (switches->isPassAllChapter) AllUnLock(ChapterMaxNum - 1, true);
        if (switches->isPassSelectLevel) AllUnLock(switches->unlockLevel, true);
    }
    SetSaveData();
    if (_savePets[0].isHave) curPetI = 0;
    News::mInstance().HomePressed.add(*this, [this] { OpenScreenAdvertisement(0); });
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
    if (InitSet::instance && InitSet::instance->isAllStar) chapterStars.fill(3);
}

void DataManager::PlayPetAsHero() {
    curPetI = 0;
    _savePets[0].petLevel = _savePlayers[0].level;
    _savePets[0].petStageI = _savePlayers[0].stageI;
}
