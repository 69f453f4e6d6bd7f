#include "Fight.h"
#include "engine/canvas/Image.h"
#include "hud/MonsterBloodBar.h"

class BloodBarTest : public Fight {
protected:
    const MonsterBloodBar& bar = *hud().mBloodBar;
    void feed(float hp, float whole) { hud().UpdateMonsterHp(true, hp, whole, EnemyType::PoWoQiBoss); }
};

TEST_F(BloodBarTest, ABossHasALayerForEachThousand) {
    struct {
        float hp;
        int layers;
        float fill;
    } const course[] = {{5500, 6, 1}, {5000, 5, 1}, {3800, 4, 0.8F}, {800, 1, 0.8F}, {1200, 2, 0.2F}};
    for (const auto& [hp, layers, fill] : course) {
        feed(hp, 5500);
        EXPECT_EQ(bar.GetBlood().barNum, layers) << hp;
        EXPECT_NEAR(bar.GetBlood().Fill(), fill, 1e-4) << hp;
    }
    for (const auto& [hp, layers, fill] :
         {std::tuple{1333.0F, 1, 1.0F}, {1334.0F, 2, 1.0F}, {500.0F, 1, 0.5F}, {200.0F, 1, 0.2F}}) {
        feed(0, hp);
        feed(hp, hp);
        EXPECT_EQ(bar.GetBlood().barNum, layers) << hp;
        EXPECT_NEAR(bar.imgTop->fillAmount, fill, 1e-4) << hp;
    }
}

TEST_F(BloodBarTest, WhatAHitTakesDrainsBehindTheBar) {
    feed(5000, 5500);
    feed(3800, 5500);
    EXPECT_NEAR(bar.imgTop->fillAmount, 0.8F, 1e-4);
    run(0.3);
    EXPECT_NEAR(bar.imgMiddle->fillAmount, 0.9F, 0.02);
    run(0.32);
    EXPECT_NEAR(bar.imgMiddle->fillAmount, 0.8F, 1e-4);
}

TEST_F(BloodBarTest, TheMapGivesWayToTheBoss) {
    feed(0, 1000);
    EXPECT_FALSE(hud().goMonstHp->isActive());
    feed(1000, 1000);
    EXPECT_TRUE(hud().goMonstHp->isActive());
    EXPECT_FALSE(hud().gObjGameMap->isActive());
    feed(0, 1000);
    EXPECT_FALSE(hud().goMonstHp->isActive());
}
