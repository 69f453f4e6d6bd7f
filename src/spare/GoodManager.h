#pragma once
#include "foundation/Singleton.h"
#include "spare/BaseGood.h"

#include <map>

/// All goods that exist, by item id.
class GoodManager : public Singleton<GoodManager> {
public:
    std::map<int, std::shared_ptr<BaseGood>> dicGoods;

    /// The first good of an id stays. It may be registered under another one than its own.
    void AddGood(const std::shared_ptr<BaseGood>& good) { AddGood(good->itemId, good); }
    void AddGood(int key, const std::shared_ptr<BaseGood>& good) { dicGoods.try_emplace(key, good); }
    void RemoveGood(int itemId) { dicGoods.erase(itemId); }

    /// The good of that id if it is of this class, else nothing.
    template <class T>
    std::shared_ptr<T> Get(int itemId) const {
        const auto found = dicGoods.find(itemId);
        return found == dicGoods.end() ? nullptr : std::dynamic_pointer_cast<T>(found->second);
    }

    void UseGood(int itemId, int count) const {
        if (const auto good = Get<BaseGood>(itemId)) good->UseGood(count);
    }
};
