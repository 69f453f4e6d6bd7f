#pragma once
#include "engine/FieldList.h"
#include "engine/Ref.h"

#include <optional>
#include <string>

/// What the catalog says of an item.
struct LItemInfo {
    int itemId = 0; ///< an `ItemIdEnum`
    std::string name, description;
    std::string spriteName; ///< its icon
    std::string tag;        ///< its group

    FIELDS(LItemInfo, itemId, name, description, spriteName, tag)
};

/// An item with the count and the level that the player has of it.
class LItem : public LItemInfo, public Object {
public:
    bool isCopy = false; ///< not the player's own: `Save` stores nothing

    int Count() const; ///< 0, with an error line, when nobody has set one
    int Level() const { return level_; }

    /// These don't store anything; `Save` does.
    void SetCount(int count) { count_ = count; }
    void SetLevel(int level) { level_ = level; }

    /// Takes the stored count and level.
    void Init();
    void Save() const;

private:
    std::optional<int> count_;
    int level_ = 0;
};
