#pragma once
#include "foundation/Singleton.h"
#include "spare/BaseGood.h"

#include <map>
#include <vector>

/// What each hero carries in a bag and wears. A hero without a bag holds nothing.
class GameItemManager : public SingleMono<GameItemManager> {
public:
    using Good = std::shared_ptr<BaseGood>;
    using Worn = std::shared_ptr<Equiptment>;

    std::map<std::string, std::vector<Good>> PackSacks;
    std::map<std::string, std::vector<Worn>> RoleEquiList;

    /// False when the bag is full.
    bool AddGoodsToPacks(const std::string& role, const Good& goods);
    bool RemoveGoodsInPack(const std::string& role, const Good& goods);

    /// His bag, and what he wears; null for one who has none.
    const std::vector<Good>* getRoleEquipmentList(const std::string& role) const;
    const std::vector<Worn>* GetRoleEquipmentList(const std::string& role) const;

    /// Marks a worn item as dropped; it stays on.
    bool DropEquitment(const std::string& role, const Worn& item);
    /// From the body into the bag.
    bool TakeoffEquitment(const std::string& role, const Worn& item);
    /// False at the highest level.
    bool EquimentUpgrade(const Worn& item);

    /// What the whole bag is worth.
    float ScalePackgoods(const std::string& role) const;
    void SortPack(const std::string& role); ///< cheapest first
    static GoodType GetGoodtype(const Good& good) { return good->type; }
    static const std::string& GetIconName(const Good& good) { return good->IconName; }
    /// The price of what was sold, 0 when it isn't in the bag.
    float SaleGoods(const std::string& role, const Good& item);

    void onCreate() override;
};
