#include "hud/GamePanel.h"

#include "engine/animation/Animator.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Rect.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "foundation/ToCome.h"
#include "hud/Damage.h"
#include "hud/MonsterBloodBar.h"

static const Registered<GamePanel> registeredGamePanel;

void GamePanel::HideAllUI(bool) { throw ToCome("GamePanel::HideAllUI"); }
void GamePanel::AllPressUp() {}
void GamePanel::UpdatePoint() { throw ToCome("GamePanel::UpdatePoint"); }
void GamePanel::WinTips() { throw ToCome("GamePanel::WinTips"); }
void GamePanel::SetShowWinEffect(bool) { throw ToCome("GamePanel::SetShowWinEffect"); }
void GamePanel::SetStruggleTip(bool) { throw ToCome("GamePanel::SetStruggleTip"); }
void GamePanel::UpdateStruggle(float) { throw ToCome("GamePanel::UpdateStruggle"); }
void GamePanel::SetOrganActive(std::function<void()>) { throw ToCome("GamePanel::SetOrganActive"); }
void GamePanel::OrganButtonClick() { throw ToCome("GamePanel::OrganButtonClick"); }
void GamePanel::ChargingBeforeDead() { throw ToCome("GamePanel::ChargingBeforeDead"); }
void GamePanel::Dead() { throw ToCome("GamePanel::Dead"); }
void GamePanel::OnClickRevive() { throw ToCome("GamePanel::OnClickRevive"); }
void GamePanel::OnClickToReviveByWatchVideo() { throw ToCome("GamePanel::OnClickToReviveByWatchVideo"); }
void GamePanel::OnClickUpgrade() { throw ToCome("GamePanel::OnClickUpgrade"); }
void GamePanel::RefreshSkillCd() { throw ToCome("GamePanel::RefreshSkillCd"); }
void GamePanel::OnClickSkill(int) { throw ToCome("GamePanel::OnClickSkill"); }
int GamePanel::GetPetSkillIndex() const { throw ToCome("GamePanel::GetPetSkillIndex"); }
void GamePanel::OnClickJump() { throw ToCome("GamePanel::OnClickJump"); }
void GamePanel::OnClickKO() { throw ToCome("GamePanel::OnClickKO"); }
void GamePanel::OnclickRoll() { throw ToCome("GamePanel::OnclickRoll"); }
void GamePanel::KOWord() { throw ToCome("GamePanel::KOWord"); }
void GamePanel::HideKoWorld() { throw ToCome("GamePanel::HideKoWorld"); }
bool GamePanel::isEnergyEnough() { throw ToCome("GamePanel::isEnergyEnough"); }
void GamePanel::OnClickBuff(int) { throw ToCome("GamePanel::OnClickBuff"); }
void GamePanel::OnClickSwitchPad() { throw ToCome("GamePanel::OnClickSwitchPad"); }
void GamePanel::OnClickForward() { throw ToCome("GamePanel::OnClickForward"); }
void GamePanel::OnClickCross() { throw ToCome("GamePanel::OnClickCross"); }
void GamePanel::OnClickSwitchRole() { throw ToCome("GamePanel::OnClickSwitchRole"); }
void GamePanel::SetChangePlayer(bool) { throw ToCome("GamePanel::SetChangePlayer"); }
void GamePanel::SetChangePlayerMiddle() { throw ToCome("GamePanel::SetChangePlayerMiddle"); }
void GamePanel::BackLantaixia() { throw ToCome("GamePanel::BackLantaixia"); }
void GamePanel::UpdateDisplay() {}
void GamePanel::ChangePlayer(int) { throw ToCome("GamePanel::ChangePlayer"); }
void GamePanel::Change2Pet(int) { throw ToCome("GamePanel::Change2Pet"); }
std::string GamePanel::GetGoal() const { throw ToCome("GamePanel::GetGoal"); }
void GamePanel::StartBossAlarm() { throw ToCome("GamePanel::StartBossAlarm"); }
void GamePanel::BossName(EnemyType, float, float) { throw ToCome("GamePanel::BossName"); }
void GamePanel::UpdateMonsterHp(bool, float, float, EnemyType) { throw ToCome("GamePanel::UpdateMonsterHp"); }
void GamePanel::SetQte(bool) { throw ToCome("GamePanel::SetQte"); }
void GamePanel::SetQte() { throw ToCome("GamePanel::SetQte"); }
void GamePanel::BeforeSetQte() { throw ToCome("GamePanel::BeforeSetQte"); }
void GamePanel::QTEFail() { throw ToCome("GamePanel::QTEFail"); }
void GamePanel::SetQTEEnd() { throw ToCome("GamePanel::SetQTEEnd"); }
void GamePanel::OnClickSky(PointerEvent&) { throw ToCome("GamePanel::OnClickSky"); }
void GamePanel::SetSkill0Teach() { throw ToCome("GamePanel::SetSkill0Teach"); }
void GamePanel::SetRollingTeach() { throw ToCome("GamePanel::SetRollingTeach"); }
void GamePanel::SetTeach(TriggerTeachEnum) { throw ToCome("GamePanel::SetTeach"); }
void GamePanel::SetFreeRevive() { throw ToCome("GamePanel::SetFreeRevive"); }
void GamePanel::SetQteBtn1() { throw ToCome("GamePanel::SetQteBtn1"); }
void GamePanel::SetPetTime() { throw ToCome("GamePanel::SetPetTime"); }
void GamePanel::SetOrganTip() { throw ToCome("GamePanel::SetOrganTip"); }
void GamePanel::PauseGame() { throw ToCome("GamePanel::PauseGame"); }
void GamePanel::OnClickPause() { throw ToCome("GamePanel::OnClickPause"); }
void GamePanel::OnClickPauseContinue() { throw ToCome("GamePanel::OnClickPauseContinue"); }
void GamePanel::OnClickPauseExit() { throw ToCome("GamePanel::OnClickPauseExit"); }
void GamePanel::OnClickExitGiveUp() { throw ToCome("GamePanel::OnClickExitGiveUp"); }
void GamePanel::OnClickExitSure() { throw ToCome("GamePanel::OnClickExitSure"); }
