#include "stage/LevelManger.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "foundation/ToCome.h"
#include "progress/DataManager.h"

static const Registered<LevelManger> registeredLevelManger;

Ref<LevelManger> LevelManger::Instance;

void LevelManger::onStart() {
    object().keepAcrossScenes();
    Log::info("EnterLevelManger{}", realTime());
    Instance = this;
    Log::info("OutLevelManger{}", realTime());
}

int LevelManger::SelectLastPet() const {
    const auto& pets = DataManager::Instance->_savePets;
    for (int i = static_cast<int>(pets.size()) - 1; i >= 0; --i)
        if (pets[i].isHave) return i;
    return 0;
}

void LevelManger::onFrame() {}
void LevelManger::loadGameLevel(int) { throw ToCome("LevelManger::loadGameLevel"); }
void LevelManger::InitData() { throw ToCome("LevelManger::InitData"); }
void LevelManger::InitLayerX(float) { throw ToCome("LevelManger::InitLayerX"); }
void LevelManger::AddToBoards(GroundBoard&) { throw ToCome("LevelManger::AddToBoards"); }
void LevelManger::SortBoards() { throw ToCome("LevelManger::SortBoards"); }
void LevelManger::AddToColliders(BlockCollider&) { throw ToCome("LevelManger::AddToColliders"); }
void LevelManger::RemoveCollider(BlockCollider&) { throw ToCome("LevelManger::RemoveCollider"); }
void LevelManger::SetBlock(bool) { throw ToCome("LevelManger::SetBlock"); }
void LevelManger::RegisterTodb(DynamicBuilding&) { throw ToCome("LevelManger::RegisterTodb"); }
void LevelManger::DestoryBuilding() { throw ToCome("LevelManger::DestoryBuilding"); }
void LevelManger::AddTentacleSpawnPos(TentacleSpawnPos&) { throw ToCome("LevelManger::AddTentacleSpawnPos"); }
void LevelManger::AddEnemyInList(Enemy&) { throw ToCome("LevelManger::AddEnemyInList"); }
void LevelManger::RemoveEnemyInList(Enemy&) { throw ToCome("LevelManger::RemoveEnemyInList"); }
Ref<Enemy> LevelManger::FindEnemyWithType(EnemyType) const { throw ToCome("LevelManger::FindEnemyWithType"); }
std::string LevelManger::EnemyName(EnemyType) { throw ToCome("LevelManger::EnemyName"); }
void LevelManger::NoticeEnemy(bool) { throw ToCome("LevelManger::NoticeEnemy"); }
void LevelManger::LookAllEnemy() { throw ToCome("LevelManger::LookAllEnemy"); }
void LevelManger::NoticeEnemyBite(bool) { throw ToCome("LevelManger::NoticeEnemyBite"); }
void LevelManger::SetEnemyIgnoreCd(bool) { throw ToCome("LevelManger::SetEnemyIgnoreCd"); }
void LevelManger::SetEnemyBlock(bool) { throw ToCome("LevelManger::SetEnemyBlock"); }
void LevelManger::SetEnemyFear() { throw ToCome("LevelManger::SetEnemyFear"); }
void LevelManger::SetEnemyProvocative() { throw ToCome("LevelManger::SetEnemyProvocative"); }
void LevelManger::SetStopAnimator(bool) { throw ToCome("LevelManger::SetStopAnimator"); }
void LevelManger::SetEnemysVisible(bool) { throw ToCome("LevelManger::SetEnemysVisible"); }
void LevelManger::BossKillAllEnemy() { throw ToCome("LevelManger::BossKillAllEnemy"); }
void LevelManger::AvoidEnemyOverlap() { throw ToCome("LevelManger::AvoidEnemyOverlap"); }
void LevelManger::SetEnemyComboNum(EnemyType) { throw ToCome("LevelManger::SetEnemyComboNum"); }
void LevelManger::SetAddCombo() { throw ToCome("LevelManger::SetAddCombo"); }
bool LevelManger::CheckEnemyTypeKill(const LevelGoal&) { throw ToCome("LevelManger::CheckEnemyTypeKill"); }
Sequence LevelManger::SetGameWin() { throw ToCome("LevelManger::SetGameWin"); }
void LevelManger::GetLevelStars() { throw ToCome("LevelManger::GetLevelStars"); }
Ref<SceneObject> LevelManger::GetCameraLookTarget() const { throw ToCome("LevelManger::GetCameraLookTarget"); }
bool LevelManger::GetGoalHaveRechive() const { throw ToCome("LevelManger::GetGoalHaveRechive"); }
void LevelManger::DeadPanelOpen() { throw ToCome("LevelManger::DeadPanelOpen"); }
bool LevelManger::IsPetSelect() const { throw ToCome("LevelManger::IsPetSelect"); }
