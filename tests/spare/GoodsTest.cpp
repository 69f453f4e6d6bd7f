#include "Game.h"

#include "engine/canvas/Interface.h"
#include "spare/GameItemManager.h"
#include "spare/TestScene.h"

using GoodsTest = Game;

TEST_F(GoodsTest, AWornItemGoesIntoTheBagWhileThereIsRoom) {
    GameItemManager& items = GameItemManager::Instance();
    const auto weapon = items.RoleEquiList.at("Suowei").at(0);
    const auto armor = items.RoleEquiList.at("Suowei").at(1);
    EXPECT_EQ(weapon->name, "SuoweiDefaultWeapon");
    weapon->price = 30;
    EXPECT_TRUE(items.TakeoffEquitment("Suowei", weapon));
    EXPECT_EQ(items.RoleEquiList.at("Suowei").size(), 1U);
    for (int i = 1; i < 20; ++i) EXPECT_TRUE(items.AddGoodsToPacks("Suowei", std::make_shared<BaseGood>(i)));
    EXPECT_FALSE(items.TakeoffEquitment("Suowei", armor)) << "the bag is full";
    EXPECT_EQ(items.ScalePackgoods("Suowei"), 30);
    EXPECT_EQ(items.SaleGoods("Suowei", weapon), 30);
    EXPECT_EQ(items.SaleGoods("Suowei", weapon), 0);
    EXPECT_FALSE(items.AddGoodsToPacks("Nobody", weapon));
}

TEST_F(GoodsTest, OnlyTheFirstRunHandsOutTheStartingItems) {
    EXPECT_EQ(GameItemManager::Instance().PackSacks.size(), 2U);
    EXPECT_TRUE(SceneObject::create("later run").add<GameItemManager>().PackSacks.empty());
}

TEST_F(GoodsTest, TheDevelopersSceneListsItsGoods) {
    world.scenes.load("Test");
    frames(2);
    const SceneObject& list = *world.objects.first<One>()->parent;
    ASSERT_EQ(list.childCount(), 12U);
    PointerEvent event;
    world.interface->click(list.child(3), event);
    EXPECT_TRUE(wrote("Not Find EnumUIType! type: Msg"));
}
