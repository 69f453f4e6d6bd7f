#pragma once
#include "engine/canvas/Sprite.h"

#include <memory>
#include <string>

enum class GoodType { Equipment = 0, Goods = 1, Other = 2 };

/// Something that fits into a bag.
class BaseGood {
public:
    explicit BaseGood(int id = 0) : itemId(id) {}
    virtual ~BaseGood() = default;

    GoodType type = GoodType::Equipment;
    int itemId = 0;
    std::string IconName;
    int price = 0;
    int level = 0;
    int maxLevel = 0;

    virtual void UseGood(int /*count*/) {}
    virtual void AddGood(int /*count*/) {}
};

enum class DropPosition { Hand = 0, Head = 1, Leg = 2, Body = 3 };

/// A good that a hero can wear.
class Equiptment : public BaseGood {
public:
    Asset<Sprite> icon;
    std::string name;
    bool isDrop = false;
    int hp = 0, mp = 0, gg = 0;
    DropPosition dropPosition = DropPosition::Hand;

    void UpdateLeve() { ++level; }
};
