#include "enemies/SceneEnemyCreat.h"

#include "enemies/Enemy.h"
#include "enemies/EnemyCreat.h"
#include "engine/Log.h"

static const Registered<SceneEnemyCreat> registeredSceneEnemyCreat;

void SceneEnemyCreat::onTriggerEnter(SceneObject& visitor) {
    if (isTriggle || !IsHeroOrMount(visitor)) return;
    isTriggle = true;
    ShowEnemy();
}

void SceneEnemyCreat::ShowEnemy() {
    EnemyClass record;
    record.enemyCome = EnemyComeAnimation::DefaultIdle;
    for (const EnemyProperty& one : SceneEnemys) {
        record.enemyLevel = one.enemyLevel;
        record.enemyBuffLevel = one.enemyBufflevel;
        record.isElite = one.isElite;
        record.isKeyEnemy = one.isKeyEnemy;
        record.idleType = one.idleType;
        one.enemy->object().show();
        one.enemy->SpawnInit(record);
    }
    const Ref<EnemyCreat> room = object().get<EnemyCreat>();
    if (!SceneEnemys.empty()) room->isHaveSceneEnemy = true;
    room->setEnabled(true);
}

void SceneEnemyCreat::CheckEnemySet() const {
    if (SceneEnemys.empty())
        Log::fault("{}: no enemies stand here: take SceneEnemyCreat away and switch EnemyCreat on", object().path());
}
