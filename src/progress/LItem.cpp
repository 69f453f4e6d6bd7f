#include "progress/LItem.h"

#include "progress/LPlayerUtils.h"
#include "sdk/LLog.h"

#include <fmt/core.h>

int LItem::Count() const {
    if (!count_) LLog::e(fmt::format("item of : {}_and id is_{} cout str is null", name, itemId));
    return count_.value_or(0);
}

void LItem::Init() {
    count_ = LPlayerUtils::GetInt(fmt::format("itemNum{}", itemId), 0);
    level_ = LPlayerUtils::GetInt(fmt::format("itemLevel{}", itemId), 1);
}

void LItem::Save() const {
    if (isCopy) return;
    LPlayerUtils::Save(fmt::format("itemNum{}", itemId), Count());
    LPlayerUtils::Save(fmt::format("itemLevel{}", itemId), level_);
}
