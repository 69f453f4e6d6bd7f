#pragma once
#include "progress/Stored.h"

struct EnergyStone_Data;

/// One owned energy stone, known by its item id and its number among the stones of that id. Its level, its place and
/// the part of its bonuses that was left to chance are stored under these two.
class EnergyStone {
public:
    static constexpr int StoneStar = 86, StoneEnd = 115; ///< the first and the last item id of a stone
    static constexpr bool IsStone(int itemId) { return itemId >= StoneStar && itemId <= StoneEnd; }

    int stoneId = StoneStar;
    int index = 0;
    int stonePos = -1; ///< the socket, when it was read from a weapon

    Stored<int> level() const;
    Stored<int> isEquip() const; ///< 1: it sits in a weapon

    int quality() const;
    const std::string& name() const;
    bool isFor(int hero) const; ///< the last kind's are one hero's each

    // What it adds to its hero: the value of its level, and a chance part drawn at the first look.
    float lifeAdd() const;
    float atkAdd() const;
    float moveSpeedAdd() const;
    float critRateAdd() const;
    float critDamageAdd() const;
    float dodgeRateAdd() const;

    // Another chance part than the drawn one; 0 has it drawn anew.
    void SetLifeAdd(float chance) const;
    void SetAtkAdd(float chance) const;
    void SetMoveSpeedAdd(float chance) const;
    void SetCritRateAdd(float chance) const;
    void SetCritDamageAdd(float chance) const;
    void SetDodgeRateAdd(float chance) const;

    bool operator==(const EnergyStone& other) const { return stoneId == other.stoneId && index == other.index; }

    /// Forgets all that is stored of it, for a later stone that gets its number.
    void Clear() const;

private:
    const EnergyStone_Data& Row() const;
    std::string Key() const;
    std::string LevelKey() const;
};
