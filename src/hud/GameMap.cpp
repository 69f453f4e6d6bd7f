#include "hud/GameMap.h"

#include "combat/Player.h"
#include "enemies/Enemy.h"
#include "engine/World.h"
#include "engine/canvas/Rect.h"
#include "engine/content/Resources.h"
#include "stage/LevelManger.h"

static const Registered<GameMap> registeredGameMap;

void GameMap::onEnable() {
    if (posBoss) posBoss->hide();
    const Ref<SceneObject> start = world().objects.find("StartPoint"), end = world().objects.find("EndPoint");
    startZ = start ? start->position().z : 0;
    mileage = start && end ? end->position().z - startZ : 0;
    if (mileage == 0) object().hide();
}

void GameMap::Place(Rect& marker, const SceneObject& who) const {
    const float from = mapStart->anchored().x, to = mapEnd->anchored().x;
    marker.setAnchored(Vec2(from + (to - from) * (who.position().z - startZ) / mileage, posLTX->anchored().y));
}

void GameMap::UpdateMap() {
    if (Player::Instance) Place(*posLTX, Player::Instance->object());
    const Rect& passed = *imgPassed->object().rect();
    imgPassed->fillAmount = 0.5F + (posLTX->anchored().x - passed.anchored().x) / passed.size().x;
    std::size_t shown = 0;
    for (const Ref<Enemy>& enemy : LevelManger::Instance->LevelEnemys) {
        if (enemy->roleBaseType == RoleBaseType::Boss) continue;
        if (shown == emList.size())
            emList.push_back(world().resources->object("UI/EnemyMap")->copyUnder(&*posEnermy).rect());
        emList[shown]->object().show();
        Place(*emList[shown++], enemy->object());
    }
    for (; shown < emList.size(); ++shown) emList[shown]->object().hide();
}
