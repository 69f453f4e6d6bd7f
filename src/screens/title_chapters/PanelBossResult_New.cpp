#include "screens/title_chapters/PanelBossResult_New.h"

#include "combat/Player.h"
#include "engine/World.h"
#include "foundation/ConfigData.h"
#include "foundation/SoundManager.h"
#include "foundation/UIManager.h"
#include "progress/DataManager.h"
#include "progress/Drops.h"
#include "progress/Payment.h"
#include "screens/title_chapters/Item.h"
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

    const int boss = data.SelectBossChapter;
    img_Boss->sprite = sprite_Boss.at(boss);
    produce = ConfigData::GetItemList(
        ConfigData::Instance().levelProduceConfigData.at(DataManager::IndexBossLevelData + boss).at(1).produces);
    produce.resize(std::min({produce.size(), MostDrops, Item.size()}));
    for (const Ref<::Item>& cell : Item) cell->object().hide();
    run(ShowDrops());
    StageExit::EndTrial();
}

Sequence PanelBossResult_New::ShowDrops() {
    while (next < produce.size()) {
        const std::optional<itemGet> drop = Draw(produce[next]);
        if (drop) co_await seconds(DropPause);
        if (isLeaving) co_return;
        const std::size_t cell = next++;
        if (!drop) continue;
        Item[cell]->object().show();
        Item[cell]->SetInit(drop->itemEnum, drop->cnt);
        SoundManager::self->SetEffectAC(SoundManager::self->start);
        Pay(*drop);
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

void PanelBossResult_New::Pay(const itemGet& drop) const {
    Payment::AddItem(drop.itemEnum, drop.cnt);
    DataManager::Instance->SetSaveData();
}

void PanelBossResult_New::OnclickContinue() {
    if (std::exchange(isLeaving, true)) return;
    SoundManager::Click();
    for (; next < produce.size(); ++next) // who is in a hurry loses nothing
        if (const std::optional<itemGet> drop = Draw(produce[next])) Pay(*drop);
    UIManager::mInstance().CloseUI(EnumUIType::GamePanel);
    if (const Ref<Player> hero = Player::Instance) hero->SetWinCameraHide();
    run(StageExit::GoBack(EnumUIType::PanelBossResult_New));
}
