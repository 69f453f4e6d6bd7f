#pragma once
/// Records that `DataManager` gets from its content file.
#include "combat/AttackKinds.h"
#include "engine/canvas/Sprite.h"
#include "engine/sound/SoundClip.h"

class SceneObject;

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

enum class BiontType : int { Player = 0, NormalEnemy = 1, Boss = 2, Pet = 3 };

/// How a debuff works on one kind of creature: an amount every interval, as long as it lasts.
struct BuffEffect {
    AttackBuff attackBuff = AttackBuff::None;
    Ref<SceneObject> effect; ///< shown on the victim
    float debuffTm = 0;      ///< seconds
    float intervalTm = 0;    ///< seconds
    float numBase = 0;
    float numAddWithLevel = 0; ///< for each level of the skill

    FIELDS(BuffEffect, attackBuff, effect, debuffTm, intervalTm, numBase, numAddWithLevel)
};

struct BiontBuffNum {
    BiontType biontType = BiontType::Player;
    std::vector<BuffEffect> BuffEffects;

    FIELDS(BiontBuffNum, biontType, BuffEffects)
};

/// The effects of one kind of hit, by number.
struct HurtEffect {
    HurtEffectType hurtEffectType = HurtEffectType::None;
    std::vector<Ref<SceneObject>> effects;

    FIELDS(HurtEffect, hurtEffectType, effects)
};

struct HitAudioClip {
    int hitACType = 0; ///< 0 to 19
    Asset<SoundClip> hitAC;

    FIELDS(HitAudioClip, hitACType, hitAC)
};

/// The skill icons of a hero.
struct RoleSkillSprite {
    std::vector<Asset<Sprite>> normalSkillSprites; ///< by skill
    std::vector<Asset<Sprite>> petWithSkillSprite; ///< of the skill together with a pet, by pet

    FIELDS(RoleSkillSprite, normalSkillSprites, petWithSkillSprite)
};

/// What must be reached before a pet is sold.
struct PetConditionUnlock {
    int id = 0, unlockLevel = 0, unlockDiamondNum = 0;
};
