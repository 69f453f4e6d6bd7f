#include "monsters/Morjen.h"

#include "foundation/ResourcePool.h"
#include "foundation/SoundManager.h"
#include "stage/LevelManger.h"

static const Registered<Morjen> registeredMorjen;

void Morjen::SetDrops() {
    if (!LevelManger::Instance->isShowJijiaBoss) return Boss::SetDrops();
    LevelManger::Instance->isShowJijiaBoss = false;
    EnemyClass second;
    second.enemyLevel = level;
    second.enemyBuffLevel = buffLevel;
    ResourcePool::Instance()
        .Spawn(SpecialMoJiaEn_New, animatorTF->position() + SpecialMoJiaEn_Pos, fromAngles({0, 90, 0}))
        .get<Enemy>()
        ->SpawnInit(second);
    SoundManager::self->PlayBossAudioClip();
}
