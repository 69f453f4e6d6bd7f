#include "screens/title_chapters/PanelBossResult_New.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "foundation/ConfigData.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"
#include "progress/DataManager.h"
#include "progress/Drops.h"
#include "progress/Item.h"
#include "progress/Payment.h"
#include "stage/StageExit.h"

static const Registered<PanelBossResult_New> registeredPanelBossResult_New;

namespace {
constexpr int ResultAdvert = 3;
constexpr std::size_t MostDrops = 5;
constexpr double DropPause = 0.75;
} // namespace

void PanelBossResult_New::onEnable() {
    DataManager& data = *DataManager::Instance;
    data.OpenScreenAdvertisement(ResultAdvert);
    if (const Ref<Player> hero = Player::Instance) hero->SetAnimation(PlayerStateType::Win);
    SoundManager::self->SetEffectAC(SoundManager::self->ef_win);

    img_Boss->sprite = sprite_Boss.at(data.SelectBossChapter);
    PayDrops();
    for (const Ref<::Item>& cell : Item) cell->object().hide();
    run(ShowDrops());
    StageExit::EndTrial();
}

/// All at once: whoever is in a hurry, or loses the game now, loses nothing.
void PanelBossResult_New::PayDrops() {
    const int row = DataManager::IndexBossLevelData + DataManager::Instance->SelectBossChapter;
    const std::vector<ItemList> entries =
        ConfigData::GetItemList(ConfigData::Instance().levelProduceConfigData.at(row).at(1).produces);
    for (std::size_t i = 0; i < std::min({entries.size(), MostDrops, Item.size()}); ++i) {
        drops.push_back(Draw(entries[i]));
        if (drops[i]) Payment::AddItem(drops[i]->itemEnum, drops[i]->cnt);
    }
    DataManager::Instance->SetSaveData();
}

Sequence PanelBossResult_New::ShowDrops() {
    for (std::size_t i = 0; i < drops.size(); ++i) {
        if (!drops[i]) continue;
        co_await seconds(DropPause);
        if (isLeaving) co_return;
        Item[i]->object().show();
        Item[i]->SetInit(drops[i]->itemEnum, drops[i]->cnt);
        SoundManager::self->SetEffectAC(SoundManager::self->start);
    }
}

std::optional<itemGet> PanelBossResult_New::Draw(const ItemList& entry) const {
    if (entry.id == 0 || world().random.real(0, 1) > entry.achiveRate) return {};
    const DropLibriay* const library = DataManager::Instance->GetDropLibriayById(entry.id);
    const int drawn = library ? GetDropDetail(*library) : -1;
    if (drawn < 0) return {};
    return itemGet{static_cast<ItemIdEnum>(library->listItem[drawn].dropId), library->listItem[drawn].dropNum};
}

int PanelBossResult_New::GetDropDetail(const DropLibriay& dropLib) {
    const DropItem* drawn = DrawDrop(dropLib.listItem);
    return drawn ? static_cast<int>(drawn - dropLib.listItem.data()) : -1;
}

void PanelBossResult_New::OnclickContinue() {
    if (std::exchange(isLeaving, true)) return;
    SoundManager::Click();
    UIManager::mInstance().CloseUI(EnumUIType::GamePanel);
    if (const Ref<Player> hero = Player::Instance) hero->SetWinCameraHide();
    run(StageExit::GoBack(EnumUIType::PanelBossResult_New));
}
