#include "hud/Fight.h"

#include "screens/title_chapters/PanelSuccess.h"

using Panel = EnumUIType;

class Results : public Fight {};

TEST_F(Results, APartnerWinsOnlyTheStarsThatAreKept) {
    const LevelGoal goal{.chapterGoalType = ChapterGoalType::HpHave, .hpSurplus = 0.5F};
    stage.levelStarsInfors = {LevelInfor{.levelGoals = {goal}}};
    data._savePlayers[1].isHave = true;
    data.curPlayerArray = {0, 1};
    hero().curHp = hero().HpBase * 0.2F;
    ASSERT_TRUE(GameSceneManager::Instance->ChangePlayerOrPet());
    run(0.5);
    EXPECT_GT(hero().curHp / hero().HpBase, 0.9F);

    stage.GetLevelStars();
    EXPECT_EQ(stage.StarsAchieves, 0);
    panels().CloseUI(Panel::GamePanel);
    panels().OpenUI(Panel::PanelSuccess_New);
    frames(1);
    const PanelSuccess& won = *panels().GetUI<PanelSuccess>(Panel::PanelSuccess_New);
    EXPECT_EQ(won.textStatisticss[0]->text, "20%");
    EXPECT_FALSE(won.imgLightStar[0]->object().isSwitchedOn());
}
