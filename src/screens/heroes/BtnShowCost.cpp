#include "screens/heroes/BtnShowCost.h"

#include "engine/Log.h"
#include "foundation/SharedRecords.h"
#include "foundation/TableRecords.h"
#include "progress/ItemIdEnum.h"
#include "shop/LPayItem.h"

static const Registered<BtnShowCost> registeredBtnShowCost;

void BtnShowCost::Show(const std::string& caption, const Ref<SceneObject>& group, const Ref<Text>& text,
                       const std::string& cost) {
    for (const auto& one : {obj_coinCost, obj_diamondCost, obj_otherCost})
        if (one) one->setActive(one == group);
    if (text) text->text = cost;
    if (txt_target) txt_target->text = caption;
}

void BtnShowCost::RefreshCost(const Hero_Data& data) {
    if (data.costCrystal >= 1)
        Show("进 阶", obj_otherCost, txt_otherCost, std::to_string(data.costCrystal));
    else if (data.costDaimond < 1)
        Show("升 级", obj_coinCost, txt_coinCost, data.costCoin < 1 ? "免费" : std::to_string(data.costCoin));
    else
        Show("升 级", obj_diamondCost, txt_diamondCost, std::to_string(data.costDaimond));
}

void BtnShowCost::RefreshCost(const Pet_Data& data, int fragments) {
    if (data.costFragment >= 1)
        Show("升 级", obj_otherCost, txt_otherCost, fmt::format("{}/{}", fragments, data.costFragment));
    else if (data.costDiamond >= 1)
        Show("升 级", obj_diamondCost, txt_diamondCost, std::to_string(data.costDiamond));
    else
        Show("升 级", obj_coinCost, txt_coinCost, std::to_string(data.costCoin));
}

void BtnShowCost::RefreshCost(const CostItemNum& price, const std::string& caption) {
    if (price.itemType == ZuanShi)
        Show(caption, obj_diamondCost, txt_diamondCost, std::to_string(price.num));
    else
        Show(caption, obj_coinCost, txt_coinCost, std::to_string(price.num));
}

void BtnShowCost::RefreshCost(const LPayItem* payItem, const std::string& target, bool isKuanSong) {
    if (!payItem) return Show(target, {}, {}, "");
    const bool isBuy = payItem->isBuy == DealPayReason::购买;
    const std::string caption = !target.empty() ? target : !isBuy ? "升 级" : isKuanSong ? "领 取" : "购 买";
    if (!payItem->priceInFragments.empty()) {
        Log::error("这里需要添加碎片购买或升级的情况!!!");
        Show(caption, {}, {}, "");
    } else if (payItem->priceInDiamond >= 1) {
        Show(caption, obj_diamondCost, txt_diamondCost,
             std::to_string(payItem->priceInDiamond) + (isKuanSong ? "钻石" : ""));
    } else {
        Show(caption, obj_coinCost, txt_coinCost,
             payItem->priceInCoin < 1 ? "免费" : std::to_string(payItem->priceInCoin) + (isKuanSong ? "金币" : ""));
    }
}
