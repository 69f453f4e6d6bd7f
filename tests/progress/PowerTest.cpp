#include "progress/Progress.h"

#include "foundation/ConfigData.h"

namespace {

class PowerTest : public Game {
protected:
    DataManager& data = startProgress();
    ConfigData& tables = [this]() -> ConfigData& {
        ConfigData::Instance();
        return *world.objects.first<ConfigData>();
    }();
};

} // namespace

TEST_F(PowerTest, EverythingThatTheHeroHasCounts) {
    tables.roleConfigData[0][1] = {.life = 1000, .atk = 100, .critRate = 0.1F, .critDamage = 0.5F, .dodgeRate = 0.05F};
    tables.hallowConfigData[3][1] = {.lifeAddPercent = 0.2F, .atkAddPercent = 0.1F};
    tables.equipConfigData[0][1][1] = {.lifeAdd = 100, .atkAdd = 20, .critDamageAdd = 0.1F};
    tables.petConfigData[2][1] = {.life = 400, .atk = 50, .critRate = 0.1F, .critDamage = 0.5F, .petBasic = 500};
    tables.stoneConfigData[1][1] = {.lifeBase = 50, .atkBase = 10};
    data.listAllStarPropty = {{0, 1, 1, ProptyType::暴击, 5}, {0, 2, 1.2F, ProptyType::闪避, 2}};
    for (int hero = 1; hero < 5; ++hero) data.listAllStarPropty.push_back({hero, 1, 1});
    data.listPetAllStarPropty = {{2, 1, 1.1F}};

    data._savePlayers[0].stageI = 2;
    for (int skill = 0; skill < 3; ++skill) data._savePlayers[0].saveSkills[skill].skillLevel = 3 - skill;
    data._savePets[2].isHave = data._saveHallows[3].isHave = true;
    data.AddGameItem(AttackStone01, 1);
    data.SetWeaponStone(HuoZhiHun0, {{0, {AttackStone01, 0}}});

    data.GetPower();
    EXPECT_EQ(data.fighterPower[0], 2004);
}

TEST_F(PowerTest, TheNextStarsCostGoesByTheStarsOfItsOwner) {
    struct Stars {
        int stars, hero, weapon;
    };
    Hero_Data hero{.costTechnologyStone = "10;20;40"};
    Equip_Data weapon{.id = 3 * 2 + 1, .costTechnologyStone = "10;20;40"};
    data.curPlayerI = 2;
    for (const Stars& one : {Stars{0, 0, 10}, Stars{1, 10, 20}, Stars{3, 40, 0}, Stars{4, 0, 0}}) {
        data._savePlayers[2].stageI = data._savePlayers[2].saveWeapons[1].weaponStars = one.stars;
        EXPECT_EQ(data.GetRoleCostUpNumStart(hero), one.hero) << one.stars;
        EXPECT_EQ(data.GetWeaponCostUpNumStart(weapon), one.weapon) << one.stars;
    }
}

TEST_F(PowerTest, OnlyWhatIsBelowItsLimitAndPaidCanBeRaised) {
    SavePlayer& hero = data._savePlayers[3];
    data.curPlayerI = 3;
    hero.weaponI = 2;
    hero.isHave = true;
    hero.stageI = 3; // all skills are open
    EXPECT_FALSE(data.isWeaponCanUpGrade() || data.IsSkillCanUpGrade(3));
    Payment::AddItem(JinBi, 100000);
    Payment::AddItem(XingZhiChen, 100);
    EXPECT_TRUE(data.isWeaponCanUpGrade());
    hero.saveWeapons[2].weaponLevel = tables.equipConfigData[11][1][1].levelLimit;
    EXPECT_FALSE(data.isWeaponCanUpGrade());

    EXPECT_FALSE(data.IsSkillCanUpGrade(3)) << "no skill passes its hero";
    hero.level = 30;
    for (int skill = 0; skill < 3; ++skill) {
        EXPECT_TRUE(data.IsSkillCanUpGrade(3));
        hero.saveSkills[skill].skillLevel = tables.skillUpConfigData[9 + skill][1].levelLimit;
    }
    EXPECT_FALSE(data.IsSkillCanUpGrade(3));

    EXPECT_FALSE(data.IsPetCanUpGrade());
    data._savePets[3].isHave = true;
    EXPECT_TRUE(data.IsPetCanUpGrade());
}
