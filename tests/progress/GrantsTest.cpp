#include "progress/Progress.h"

namespace {

/// What a grant can change, in words.
std::map<std::string, int> snapshot(const DataManager& data) {
    std::map<std::string, int> all;
    for (std::size_t i = 0; i < data._savePlayers.size(); ++i) {
        const SavePlayer& hero = data._savePlayers[i];
        all[fmt::format("hero{}", i)] = hero.isHave;
        all[fmt::format("hero{} stars", i)] = hero.stageI;
        all[fmt::format("hero{} uses", i)] = hero.weaponI;
        all[fmt::format("hero{} stage", i)] = hero.saveWeapons[0].weaponStageI;
        for (int j = 0; j < 3; ++j) all[fmt::format("hero{} weapon{}", i, j)] = hero.saveWeapons[j].isHave;
    }
    for (std::size_t i = 0; i < data._savePets.size(); ++i) all[fmt::format("pet{}", i)] = data._savePets[i].isHave;
    for (std::size_t i = 0; i < data._saveHallows.size(); ++i)
        all[fmt::format("relic{}", i)] = data._saveHallows[i].isHave;
    for (const auto& item : LItemManager::Instance().getItems())
        all[fmt::format("item{}", item->itemId)] = item->Count();
    all["stamina"] = EnargyManager::self->CurEnargy();
    return all;
}

} // namespace

class GrantsTest : public Game {
protected:
    DataManager& data = startProgress();

    std::string changesOf(int itemId, int count) {
        const auto before = snapshot(data);
        data.AddGameItem(itemId, count);
        std::string changes;
        for (const auto& [what, value] : snapshot(data))
            if (value != before.at(what))
                changes += fmt::format("{}{} {}", changes.empty() ? "" : ", ", what, value - before.at(what));
        return changes;
    }
};

/// One after the other, on one record.
TEST_F(GrantsTest, EachItemChangesWhatItStandsFor) {
    struct Grant {
        int itemId, count;
        const char* changes;
    };
    for (const Grant& grant : {
             Grant{JinBi, 500, "item2 500"},
             {JinBi, -200, "item2 -200"},
             {JinBi, -301, ""},
             {AttackStone01, 3, "item86 3"},
             {AttackStone01, -1, ""},
             {Role05_SuiPian, 4, "item85 4"},
             {TiLi, 5, "stamina 5"},
             {TiLi, -5, ""},

             {KeLing, 1, "hero1 1"},
             {KeLing, 1, ""},
             {BaoYan, 1, ""},
             {LiChe, 3, "item82 30"},
             {WeiQiongNuoKun, 9, ""},
             {WeiQiongNuoKun, 0, ""},
             {WeiQiongNuoKun, 5, "hero2 1, hero2 stars 4"},
             {WeiQiongNuoKun, 5, "item83 110"},

             {ShiZiXingFeiManZhuo, 1, "pet3 1"},
             {ShengShouRuiNuoSa, -1, ""},
             {ShengShouRuiNuoSa, 1, "pet1 1"},
             {ShengShouRuiNuoSa, 1, "item130 10"},
             {ChongWuLiBao, 1, "pet0 1, pet2 1"},

             {YanZhiHun0, 1, "hero0 stage 1"},
             {HuoZhiHun0, 1, ""},
             {HongLianZhiHun0, 1, "hero0 stage 1"},
             {YanZhiHun0, 1, ""},
             {SongNiShengJian, 1, "hero3 weapon2 1"},
             {LeiHuLiRen, 1, "hero2 uses 1, hero2 weapon1 1"},
             {HuoZhiLi, 1, ""},

             {LengJingLiBao, 1, "relic3 1"},
             {ChengSuHuoHua, 1, "relic0 1"},
             {LanTaiGuangHuan, 1, "relic4 1"},

             {ShuangXingLiBao, 1, "hero3 1, hero3 uses 2, hero4 1, hero4 uses 2, hero4 weapon2 1"},
             {YingXiongLiBao, 1, ""},
             {MeiRiLiBao, 1, ""},
             {GuanKa, 1, ""},
             {80, 1, ""},
         })
        EXPECT_EQ(changesOf(grant.itemId, grant.count), grant.changes) << grant.itemId << " x " << grant.count;

    EXPECT_EQ(world.preferences->getInt("Player4IsHave"), 1) << "a grant into the record is saved";
    EXPECT_TRUE(wrote("hero that isn't in the game"));
}

TEST_F(GrantsTest, ItemsOfHeroesPetsRelicsAndWeapons) {
    const auto list = [](int (*itemOf)(int), int count) {
        std::vector<int> items;
        for (int i = 0; i < count; ++i) items.push_back(itemOf(i));
        return items;
    };
    using Items = std::vector<int>;
    EXPECT_EQ(list(DataManager::GetPlayerItemId, 7), (Items{9, 59, 10, 11, 12, 66, 9}));
    EXPECT_EQ(list(DataManager::GetSuiPianItemIdByRoleID, 7), (Items{81, 82, 83, 84, 85, 82, 81}));
    EXPECT_EQ(list(DataManager::GetPetItemId, 5), (Items{13, 14, 15, 53, 13}));
    EXPECT_EQ(list(DataManager::GetFragmentId, 5), (Items{28, 29, 30, 54, 28}));
    for (const auto& [item, pet] : {std::pair{13, 0}, {14, 1}, {15, 2}, {53, 3}, {9, 0}})
        EXPECT_EQ(DataManager::GetPetIdWithItemId(item), pet) << item;
    EXPECT_EQ(list(DataManager::GetHolyItemId, 6), (Items{43, 42, 40, 39, 41, 43}));
    EXPECT_EQ(list(DataManager::GetUseItemId, 12), (Items{2, 1, 5, 6, 28, 29, 30, 2, 2, 2, 54, 2}));
    EXPECT_EQ(DataManager::GetWeaponEngryStoneId(115), 30);
    EXPECT_EQ(DataManager::GetWeaponEngryStoneItemId(5), 79);
    data._savePlayers[1].saveWeapons[0].weaponStageI = 2;
    EXPECT_EQ(data.GetWeaponItemId(1, 0), 61);
    EXPECT_EQ(data.GetWeaponItemId(1, 1), 63);
    EXPECT_EQ(data.GetWeaponItemId(4, 2), 21);
    EXPECT_EQ(data.GetWeaponItemId(6, 0), 16);
}

TEST_F(GrantsTest, APetMayAskForSomethingFirst) {
    data.petConditionUnlock = {{2, 10, 300}};
    EXPECT_EQ(data.GetPetConditionUnlock(2)->unlockLevel, 10);
    EXPECT_FALSE(data.GetPetConditionUnlock(1));
    EXPECT_FALSE(data.isBuyAllPet());
    data.AddGameItem(ChongWuLiBao, 1);
    EXPECT_TRUE(data.isBuyAllPet());
}
