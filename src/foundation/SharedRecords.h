#pragma once
/// Small records that several parts of the game pass around.

#include "engine/FieldList.h"

#include <string>

enum ItemIdEnum : int;

/// One line of a reward.
struct itemGet {
    ItemIdEnum itemEnum{};
    int cnt = 0;
};

/// So many of an item, as a price or a reward.
struct CostItemNum {
    ItemIdEnum itemType{};
    int num = 0;

    FIELDS(CostItemNum, itemType, num)
};

/// How many of something the first day brings, and each later one.
struct AwardNum {
    int firstDayNum = 0, otherDayNum = 0;

    FIELDS(AwardNum, firstDayNum, otherDayNum)
};

/// A time that counts from a level on.
struct IntFloat {
    int level = 0;
    float time = 0; ///< seconds

    FIELDS(IntFloat, level, time)
};

/// One entry of a drop list.
struct ItemList {
    int id = 0; ///< of an item, or of a boss's drop library; 0 for an entry that can't be read
    std::string name;
    int minNum = 0;       ///< how many, from this
    int maxNum = 0;       ///< to below this
    float achiveRate = 0; ///< chance, 0 to 1
};

enum class ProptyType { None = 0, 暴击 = 1, 暴伤 = 2, 闪避 = 3 }; ///< critical rate, critical damage, dodge

/// What a star gives to a hero or a pet.
struct StarProperty {
    int roleId = 0;
    int Star = 0;
    float addNum = 0; ///< life and attack are multiplied by it
    ProptyType type = ProptyType::None;
    float addPropty = 0; ///< bonus of that kind

    FIELDS(StarProperty, roleId, Star, addNum, type, addPropty)
};
