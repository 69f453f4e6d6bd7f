#pragma once
/// Records that `DataManager` gets from its content file.
#include "engine/canvas/Sprite.h"

/// One possible reward of a boss.
struct DropItem {
    int dropId = 0; ///< an `ItemIdEnum`
    int dropNum = 0;
    float dropWeight = 0; ///< its share among the weights of its library

    FIELDS(DropItem, dropId, dropNum, dropWeight)
};

struct DropLibriay {
    int LibriayId = 0;
    int IconId = 0;
    std::vector<DropItem> listItem;

    FIELDS(DropLibriay, LibriayId, IconId, listItem)
};

/// What a pet asks for before it is sold. The game's own ask for nothing, so its pages don't look.
struct PetConditionUnlock {
    int id = 0;               ///< of the pet
    int unlockLevel = 0;      ///< the stage to pass
    int unlockDiamondNum = 0; ///< the diamonds to pay instead

    FIELDS(PetConditionUnlock, id, unlockLevel, unlockDiamondNum)
};

/// The skill icons of a hero.
struct RoleSkillSprite {
    std::vector<Asset<Sprite>> normalSkillSprites; ///< by skill
    std::vector<Asset<Sprite>> petWithSkillSprite; ///< of the skill together with a pet, by pet

    FIELDS(RoleSkillSprite, normalSkillSprites, petWithSkillSprite)
};
