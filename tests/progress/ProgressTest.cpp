#include "Game.h"

#include "engine/content/Preferences.h"
#include "progress/DataManager.h"
#include "progress/LItemManager.h"

class ProgressTest : public Game {
protected:
    void SetUp() override {
        LItemManager::Instance().LoadConfig();
        SceneObject::create("DataManager").add<DataManager>();
    }
};

TEST_F(ProgressTest, FreshStore) {
    Preferences& stored = *world.preferences;
    EXPECT_EQ(stored.getText("PlayerArray"), "0_-1");
    EXPECT_EQ(stored.getInt("Player0IsHave"), 1);
    EXPECT_EQ(stored.getInt("Player4SaveWeaponI0Solt"), 3);
    EXPECT_EQ(stored.getInt("savePassChapterI", 9), -1);
    EXPECT_EQ(stored.getInt("bossChangeNum"), 3);
    EXPECT_EQ(stored.getInt("GoldChangeNum"), 2);
}
