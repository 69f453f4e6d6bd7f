#pragma once
#include "foundation/SharedRecords.h"

#include <vector>

struct Equip_Data;
struct Hero_Data;
struct Pet_Data;
struct SkillLevelUp_Data;

/// What something costs: so many of each of these items.
using Price = std::vector<CostItemNum>;

/// Whether the player holds all of it.
bool CanPay(const Price& price);

// Of the next level, by the row of the present one.
Price LevelPrice(const Hero_Data& row);
Price LevelPrice(const Equip_Data& row);
Price LevelPrice(const SkillLevelUp_Data& row);
Price LevelPrice(const Pet_Data& row);
