#include "Skirmish.h"

#include "foundation/UIManager.h"
#include "hud/GamePanel.h"

TEST_F(Skirmish, AFatalSkillPressedDuringABlowFollowsIt) {
    UIManager::mInstance().OpenUI(EnumUIType::GamePanel);
    run(0.5);
    GamePanel& hud = *UIManager::mInstance().panelGame;
    hud.obj_QteLock->hide();
    LevelManger::Instance->CurDodgeRate = LevelManger::MaxDodgeNum;
    hero().SetAttack();
    run(0.1);
    ASSERT_EQ(hero().stateType, PlayerStateType::Attack);
    hud.OnClickKO();
    EXPECT_TRUE(until(0.6, [] { return Player::Instance->stateType == PlayerStateType::FatalSkill; }));
}
