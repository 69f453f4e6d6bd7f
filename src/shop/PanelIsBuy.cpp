#include "shop/PanelIsBuy.h"

#include "engine/Log.h"
#include "foundation/News.h"
#include "foundation/SoundManager.h"
#include "foundation/TableRecords.h"
#include "foundation/UIManager.h"
#include "progress/DataManager.h"
#include "progress/PanelGetNew.h"
#include "progress/Payment.h"
#include "sdk/Logment.h"
#include "shop/Pay.h"

static const Registered<PanelIsBuy> registeredPanelIsBuy;

namespace {

struct PageLog {
    int kind;
    PanelType panel;
    const char *page, *button;
};
constexpr std::array PageLogs{
    PageLog{PanelIsBuy::Hero, PanelType::PanelSelectLantaixia, "角色界面", "角色立即购买"},
    PageLog{PanelIsBuy::Hero, PanelType::PanelSkill, "技能界面", "角色立即购买"},
    PageLog{PanelIsBuy::Hero, PanelType::PanelWeapon, "武器界面", "角色立即购买"},
    PageLog{PanelIsBuy::Pet, PanelType::PanelSelectPet, "宠物选择界面", "宠物立即购买"},
};

} // namespace

void PanelIsBuy::onEnable() {
    UIManager::mInstance().PanelAction.Add(*this, [this] { OnclickCancel(); });
}

void PanelIsBuy::SetBuy(int itsKind, int itsIndex, std::function<void()> step, PanelType pType) {
    kind = itsKind;
    index = itsIndex;
    action = std::move(step);
    panelType = pType;
    const DataManager& data = *DataManager::Instance;
    const bool isHero = kind == Hero;
    forItemId =
        static_cast<ItemIdEnum>(isHero ? DataManager::GetPlayerItemId(index) : DataManager::GetPetItemId(index));

    const LPayItem* price = isHero ? Payment::GetPayConfigItem(forItemId) : data.PetPrice(index);
    const bool isPriced = price && (!isHero || price->priceInDiamond >= 1);
    if (isHero && !isPriced) Log::error("需要添加相关逻辑！！！");
    diamondIma->setActive(isPriced);
    diamondBuy->setActive(isPriced);
    textTip->text = isPriced ? fmt::format("是否花费{}", price->priceInDiamond) : "";
    if (isPriced) diamondBuyText->text = std::to_string(price->priceInDiamond);

    textBuy->text = fmt::format("购买{}？", isHero ? data.HeroRow(index).name : data.PetRow(index).name);
    const auto& portraits = isHero ? spLantaixia : spPet;
    const int place = index - 1; // nobody buys the first ones
    const bool hasPortrait = place >= 0 && place < std::ssize(portraits);
    imgHead->object().setActive(hasPortrait);
    if (hasPortrait)
        imgHead->sprite = portraits[place];
    else if (isHero)
        Log::error("加新角色，这里需修改");
}

void PanelIsBuy::SetBuy(int itsKind, int itsIndex, std::function<void()> step, bool isDisplay, PanelType pType) {
    SetBuy(itsKind, itsIndex, std::move(step), pType);
    if (isDisplay) return;
    BuyRole();
    OnclickCancel();
}

void PanelIsBuy::OpenBuy(int kind, int index, std::function<void()> step, PanelType pType, bool isDisplay) {
    UIManager::mInstance()
        .Open<PanelIsBuy>(EnumUIType::PanelIsBuy)
        ->SetBuy(kind, index, std::move(step), isDisplay, pType);
}

void PanelIsBuy::OnclickBuy() {
    BuyRole();
    for (const PageLog& log : PageLogs)
        if (log.kind == kind && log.panel == panelType) Logment::LogButton(log.page, log.button);
}

void PanelIsBuy::OnclickCancel() { UIManager::mInstance().CloseUI(EnumUIType::PanelIsBuy); }

bool PanelIsBuy::IsOwned() const {
    const DataManager& data = *DataManager::Instance;
    return kind == Hero ? data._savePlayers.at(index).isHave : data._savePets.at(index).isHave;
}

void PanelIsBuy::BuyRole() {
    if (IsOwned()) return OnclickCancel(); // paying again would only set it back to level 1
    const LPayItem* price = Payment::GetPayConfigItem(forItemId);
    if (!price) return Log::error("需添加相关逻辑");
    if (kind == Hero || !DataManager::Instance->PetPrice(index)) {
        if (!price->priceInFragments.empty()) return Log::error("需添加碎片购买逻辑");
        if (price->priceInDiamond < 1) return Log::error("需添加相关逻辑");
    }
    BuyRoleByDiamond(*price);
}

void PanelIsBuy::BuyRoleByDiamond(const LPayItem& payItem) {
    if (!Pay({{ZuanShi, payItem.priceInDiamond}}, forItemId)) return;
    Grant();
    SoundManager::self->SetEffectAC(SoundManager::self->buy);
    if (const auto step = std::exchange(action, {})) step();
    News::mInstance().Gained();
    UIManager::mInstance().Open<PanelGetNew>(EnumUIType::PanelGetNew)->Init(kind, {}, PanelGetNew::Rewards, index);
}

void PanelIsBuy::Grant() {
    DataManager& data = *DataManager::Instance;
    if (kind == Hero) {
        SavePlayer& hero = data._savePlayers.at(index);
        hero.isHave = true;
        hero.level = 1;
        hero.stageI = data.HeroRow(index).stars;
    } else {
        PetProperty& pet = data._savePets.at(index);
        pet.isHave = true;
        pet.petLevel = 1;
    }
    OnclickCancel();
    data.SetSaveData();
}
