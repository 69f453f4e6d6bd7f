/// Operations that are declared and still to come.
#include "enemies/Boss.h"
#include "engine/Sequence.h"
#include "foundation/ToCome.h"

static const Registered<NormalEnemy, Boss> registeredEnemies;

float Enemy::GetDamage(float, float, bool) { throw ToCome("Enemy::GetDamage"); }
bool Enemy::isNameWithCurStateStype() { throw ToCome("Enemy::isNameWithCurStateStype"); }
void Enemy::AddForce(Vec3) { throw ToCome("Enemy::AddForce"); }
void Enemy::SetObjInRole(SceneObject&) { throw ToCome("Enemy::SetObjInRole"); }
void Enemy::QteMove(bool) { throw ToCome("Enemy::QteMove"); }
void Enemy::ReceiveAttack(AttackParam, const SpecialAttack&) { throw ToCome("Enemy::ReceiveAttack"); }
void Enemy::ConstSpeedMove() { throw ToCome("Enemy::ConstSpeedMove"); }
void Enemy::SetColor(Color) { throw ToCome("Enemy::SetColor"); }
void Enemy::SetInterrupt(float, bool) { throw ToCome("Enemy::SetInterrupt"); }
void Enemy::SetIgnoreCd(bool) { throw ToCome("Enemy::SetIgnoreCd"); }
void Enemy::ResetData() { throw ToCome("Enemy::ResetData"); }
void Enemy::CheckOutOfRoom() { throw ToCome("Enemy::CheckOutOfRoom"); }
void Enemy::Down() { throw ToCome("Enemy::Down"); }
void Enemy::DoMove(float, bool) { throw ToCome("Enemy::DoMove"); }
void Enemy::ForceMove() { throw ToCome("Enemy::ForceMove"); }
void Enemy::ChoseNextAttack() { throw ToCome("Enemy::ChoseNextAttack"); }
void Enemy::ChoseNextSkill() { throw ToCome("Enemy::ChoseNextSkill"); }
void Enemy::IsColliderWall() { throw ToCome("Enemy::IsColliderWall"); }
bool Enemy::GetIsCanReceive(const AttackParam&) { throw ToCome("Enemy::GetIsCanReceive"); }
void Enemy::GetDefense(const AttackParam&) { throw ToCome("Enemy::GetDefense"); }
void Enemy::SetRealHurt(AttackParam&) { throw ToCome("Enemy::SetRealHurt"); }
void Enemy::setDebuff(const AttackParam&) { throw ToCome("Enemy::setDebuff"); }
bool Enemy::GetIsCanFlash(int) { throw ToCome("Enemy::GetIsCanFlash"); }
void Enemy::ShowBlood() { throw ToCome("Enemy::ShowBlood"); }
bool Enemy::GetIsCanSetHurtAnimation(const AttackParam&) { throw ToCome("Enemy::GetIsCanSetHurtAnimation"); }
void Enemy::SetDefenseAnimation() { throw ToCome("Enemy::SetDefenseAnimation"); }
void Enemy::GetHurtAnimation(const AttackParam&) { throw ToCome("Enemy::GetHurtAnimation"); }
void Enemy::SetHurtAnimation(const AttackParam&) { throw ToCome("Enemy::SetHurtAnimation"); }
void Enemy::SetBack() { throw ToCome("Enemy::SetBack"); }
bool Enemy::SetAttack() { throw ToCome("Enemy::SetAttack"); }
bool Enemy::SetSkill() { throw ToCome("Enemy::SetSkill"); }
void Enemy::SpawnInit(const EnemyClass&) { throw ToCome("Enemy::SpawnInit"); }
bool Enemy::GetIsCanBeAdsorption() { throw ToCome("Enemy::GetIsCanBeAdsorption"); }
bool Enemy::GetIsCanBeGrab() { throw ToCome("Enemy::GetIsCanBeGrab"); }
bool Enemy::GetIsCanBeCorrect() { throw ToCome("Enemy::GetIsCanBeCorrect"); }
void Enemy::SetAwayWhenBite(bool) { throw ToCome("Enemy::SetAwayWhenBite"); }
void Enemy::SetEnemyFear() { throw ToCome("Enemy::SetEnemyFear"); }
void Enemy::SetEnemyProvocative() { throw ToCome("Enemy::SetEnemyProvocative"); }
void Enemy::SetComeAnimation() { throw ToCome("Enemy::SetComeAnimation"); }
void Enemy::SetBlock(bool) { throw ToCome("Enemy::SetBlock"); }
void Enemy::SetDeadEffect() { throw ToCome("Enemy::SetDeadEffect"); }
void Enemy::GetDistance() { throw ToCome("Enemy::GetDistance"); }
void Enemy::PlayDead() { throw ToCome("Enemy::PlayDead"); }
void Enemy::SetDrops() { throw ToCome("Enemy::SetDrops"); }
void Enemy::ChangeState(StateType) { throw ToCome("Enemy::ChangeState"); }
bool Enemy::CheckIsHaveState(StateType) const { throw ToCome("Enemy::CheckIsHaveState"); }
void Enemy::DomoveY(float) { throw ToCome("Enemy::DomoveY"); }
void Enemy::BoundRebound() { throw ToCome("Enemy::BoundRebound"); }
void Enemy::SetCharacterController(bool) { throw ToCome("Enemy::SetCharacterController"); }
bool Enemy::GetIsOnTrack() const { throw ToCome("Enemy::GetIsOnTrack"); }
bool Enemy::IsOnSameBoard(const Ref<GroundBoard>&) const { throw ToCome("Enemy::IsOnSameBoard"); }
void Enemy::FindNextBoard(const Ref<GroundBoard>&) { throw ToCome("Enemy::FindNextBoard"); }
bool Enemy::SetFindSpring(const Ref<GroundBoard>&) { throw ToCome("Enemy::SetFindSpring"); }
Vec3 Enemy::GetPoint(Vec3) { throw ToCome("Enemy::GetPoint"); }
void Enemy::LookTarget() { throw ToCome("Enemy::LookTarget"); }
void Enemy::Rotate(Quat) { throw ToCome("Enemy::Rotate"); }
void Enemy::SetRotationToTarget() { throw ToCome("Enemy::SetRotationToTarget"); }
void Enemy::Mirror(bool) { throw ToCome("Enemy::Mirror"); }
void Enemy::SetTarget(const Ref<RoleBase>&) { throw ToCome("Enemy::SetTarget"); }
bool Enemy::AttackCDjudge() { throw ToCome("Enemy::AttackCDjudge"); }
bool Enemy::judgeAttackDirect() const { throw ToCome("Enemy::judgeAttackDirect"); }
void Enemy::SetBossComeCamera() { throw ToCome("Enemy::SetBossComeCamera"); }
void Enemy::playMoveAudio() { throw ToCome("Enemy::playMoveAudio"); }
int Enemy::GetDeadI() { throw ToCome("Enemy::GetDeadI"); }
void Enemy::Flash() { throw ToCome("Enemy::Flash"); }
void Enemy::SetHurtAC() { throw ToCome("Enemy::SetHurtAC"); }
void Enemy::RemoveBuff(AttackBuff) { throw ToCome("Enemy::RemoveBuff"); }
void Enemy::ShowNormalSkin() { throw ToCome("Enemy::ShowNormalSkin"); }
void Enemy::ShowSkillSkin() { throw ToCome("Enemy::ShowSkillSkin"); }
void Enemy::CleanSkillEffect() { throw ToCome("Enemy::CleanSkillEffect"); }
void Enemy::HideAllObjInRole() { throw ToCome("Enemy::HideAllObjInRole"); }
void Enemy::SetAdsorption(bool, const Ref<SceneObject>&, bool) { throw ToCome("Enemy::SetAdsorption"); }
void Enemy::SetTriggerAdsorption(bool, Vec3) { throw ToCome("Enemy::SetTriggerAdsorption"); }
void Enemy::SetAttract(const Ref<BlackHole>&, bool, float, float) { throw ToCome("Enemy::SetAttract"); }
void Enemy::SetAnimatorSpeedAdd(float, bool) { throw ToCome("Enemy::SetAnimatorSpeedAdd"); }
bool Enemy::GetIsCanBeKicked() const { throw ToCome("Enemy::GetIsCanBeKicked"); }
bool Enemy::JudgeIsCanBeKicked(bool, float) const { throw ToCome("Enemy::JudgeIsCanBeKicked"); }
void Enemy::SetQte(bool) { throw ToCome("Enemy::SetQte"); }
void Enemy::SetQteB() { throw ToCome("Enemy::SetQteB"); }
void Enemy::SetCamera() { throw ToCome("Enemy::SetCamera"); }
bool Enemy::CheckProvocative() { throw ToCome("Enemy::CheckProvocative"); }
bool Enemy::ProvocativeAfterSkill() { throw ToCome("Enemy::ProvocativeAfterSkill"); }
int Enemy::GetEnemyCount(const std::vector<EnemyClass>&) const { throw ToCome("Enemy::GetEnemyCount"); }
void Enemy::onCreate() { throw ToCome("Enemy::onCreate"); }
void Enemy::onEnable() { throw ToCome("Enemy::onEnable"); }
void Enemy::onFrame() { throw ToCome("Enemy::onFrame"); }
void Enemy::onDisable() { throw ToCome("Enemy::onDisable"); }
Sequence Enemy::HitFlash() { throw ToCome("Enemy::HitFlash"); }
void Enemy::Play(StateType) { throw ToCome("Enemy::Play"); }
void Enemy::Die() { throw ToCome("Enemy::Die"); }
void Enemy::SetLevel(const EnemyClass&) { throw ToCome("Enemy::SetLevel"); }
bool Enemy::ReadConfigData() { throw ToCome("Enemy::ReadConfigData"); }
void Enemy::SetEliteEffect() { throw ToCome("Enemy::SetEliteEffect"); }
void Enemy::IsOnGround() { throw ToCome("Enemy::IsOnGround"); }
void Enemy::CheckDownGround() { throw ToCome("Enemy::CheckDownGround"); }
void Enemy::CheckBoard() { throw ToCome("Enemy::CheckBoard"); }
void Enemy::OutOfSearch() { throw ToCome("Enemy::OutOfSearch"); }
void Enemy::SetCheckCurDebuff() { throw ToCome("Enemy::SetCheckCurDebuff"); }
void Enemy::UpdateCD() { throw ToCome("Enemy::UpdateCD"); }
void Enemy::CheckToDead() { throw ToCome("Enemy::CheckToDead"); }
void Enemy::CheckQtePos() { throw ToCome("Enemy::CheckQtePos"); }
void Enemy::CheckHideHp() { throw ToCome("Enemy::CheckHideHp"); }
void Enemy::MoveBy(Vec3) { throw ToCome("Enemy::MoveBy"); }
float Enemy::OwnSpeedShare() const { throw ToCome("Enemy::OwnSpeedShare"); }
float Enemy::SlowedShare() const { throw ToCome("Enemy::SlowedShare"); }
bool Enemy::IsReaching(float) const { throw ToCome("Enemy::IsReaching"); }
bool Enemy::Taunt(float) { throw ToCome("Enemy::Taunt"); }
void Enemy::SetHurtEffect(const AttackParam&) { throw ToCome("Enemy::SetHurtEffect"); }
float Enemy::GetDamageValue() const { throw ToCome("Enemy::GetDamageValue"); }
void Enemy::SetHurtNum(bool, int) { throw ToCome("Enemy::SetHurtNum"); }
void Enemy::SetZeroHurt() { throw ToCome("Enemy::SetZeroHurt"); }
void Enemy::SetIced() { throw ToCome("Enemy::SetIced"); }
void Enemy::SetDizzy() { throw ToCome("Enemy::SetDizzy"); }
void Enemy::RemoveDizziness() { throw ToCome("Enemy::RemoveDizziness"); }
void Enemy::EndDizziness() { throw ToCome("Enemy::EndDizziness"); }
void Enemy::EndDebuffs() { throw ToCome("Enemy::EndDebuffs"); }
SceneObject& Enemy::SpawnAtBody(const Ref<SceneObject>&) const { throw ToCome("Enemy::SpawnAtBody"); }
Boss::Boss() { roleBaseType = RoleBaseType::Boss; }
void Boss::InitPattern() { throw ToCome("Boss::InitPattern"); }
void Boss::ChangePattern(int, bool) { throw ToCome("Boss::ChangePattern"); }
const Boss::BossPattern* Boss::curBossPattern() const { throw ToCome("Boss::curBossPattern"); }
void Boss::SetWeak() { throw ToCome("Boss::SetWeak"); }
void Boss::InitData() { throw ToCome("Boss::InitData"); }
void Boss::SubUpdate() { throw ToCome("Boss::SubUpdate"); }
void Boss::SetRealHurt(AttackParam&) { throw ToCome("Boss::SetRealHurt"); }
bool Boss::GetIsCanShowHurt(const AttackParam&) { throw ToCome("Boss::GetIsCanShowHurt"); }
bool Boss::SetAttack() { throw ToCome("Boss::SetAttack"); }
void Boss::SetQteOver() { throw ToCome("Boss::SetQteOver"); }
void Boss::SetBossPos() { throw ToCome("Boss::SetBossPos"); }
void Boss::SetBlock(bool) { throw ToCome("Boss::SetBlock"); }
void Boss::SubSpawnInit(const EnemyClass&) { throw ToCome("Boss::SubSpawnInit"); }
void Boss::SetDrops() { throw ToCome("Boss::SetDrops"); }
void Boss::onCreate() { throw ToCome("Boss::onCreate"); }
void Boss::EndSpecialBoss() { throw ToCome("Boss::EndSpecialBoss"); }
int Boss::PatternCount() const { throw ToCome("Boss::PatternCount"); }
void Boss::ChangeToOtherPattern() { throw ToCome("Boss::ChangeToOtherPattern"); }
void Boss::CheckBurst() { throw ToCome("Boss::CheckBurst"); }
void Boss::CheckHpToSetAnger() { throw ToCome("Boss::CheckHpToSetAnger"); }
void Boss::CheckHpToSetQte() { throw ToCome("Boss::CheckHpToSetQte"); }
