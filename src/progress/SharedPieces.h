#pragma once
#include "engine/SceneObject.h"
#include "progress/SceneRecords.h"

#include <vector>

class PanelShowTips;
class Pool;

/// Pieces of the interface that all parts of the game use, and templates and tints that they share.
class SharedPieces {
public:
    static Ref<SharedPieces> Instance;

    Ref<PanelShowTips> panelShowTips;
    Ref<SceneObject> circlePanel;
    Ref<Pool> UIPool;

    Ref<SceneObject> xueHun, CoinObj, BoxObj; ///< what enemies drop: an orb of life, a coin, a treasure box
    Ref<SceneObject> BiontHpObj, timeReduceObj;
    Ref<SceneObject> damagePrefab, critPrefab;   ///< numbers over enemies
    Ref<SceneObject> getHurtPrefab, HpAddPrefab; ///< numbers over the hero
    Ref<SceneObject> TipsPrefab;
    Color hurtColor, normalColor; ///< tints of the enemies' bodies
    std::vector<RoleSkillSprite> playerSkillSprite, petSkillSprite;
};
