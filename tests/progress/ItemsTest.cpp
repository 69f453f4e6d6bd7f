#include "progress/Progress.h"

#include "progress/LGameEventDispatcher.h"
#include "progress/LPlayerUtils.h"

#include <limits>

namespace {

class Ledger : public Component {
public:
    std::vector<std::string> lines;
    void OnItemCountChanged(const LItemCountChangeEvent& event) {
        lines.push_back(fmt::format("{}:{}{}", event.itemId, event.nums, event.isConsume ? " spent" : ""));
    }
};

class ItemsTest : public Game {
protected:
    LItemManager& store = LItemManager::Instance();
    Ledger& ledger = SceneObject::create("ledger").add<Ledger>();

    void SetUp() override {
        store.LoadConfig();
        LGameEventDispatcher::addListener<&Ledger::OnItemCountChanged>(ledger);
    }
};

} // namespace

TEST_F(ItemsTest, TheCatalogHasEveryItemWithItsIcon) {
    for (const EnumName& item : enumNames<ItemIdEnum>()) {
        ASSERT_TRUE(store.GetItem(item.value)) << item.name;
        EXPECT_FALSE(store.GetItem(item.value)->name.empty()) << item.name;
        EXPECT_TRUE(Sprite::load(store.GetItem(item.value)->spriteName)) << item.name;
    }
    EXPECT_EQ(store.getItems().size(), 137U);
    EXPECT_EQ(store.GetItemDataString(), "");
}

TEST_F(ItemsTest, CountsChangeAreStoredAndTold) {
    constexpr int Most = std::numeric_limits<int>::max();
    const LogData why = LogData::Get(升级物品, 9, 1, 3);
    Payment::AddItem(JinBi, 100);
    EXPECT_FALSE(store.UseItem(JinBi, 101, why));
    EXPECT_TRUE(store.UseItem(JinBi, 100, why));
    EXPECT_TRUE(store.UseItem(JinBi, -5, why)) << "spending less than nothing adds";
    store.AddItem(JinBi, -6);
    store.AddItem(JinBi, -5);
    store.AddItem(ZuanShi, Most);
    store.AddItem(ZuanShi, 1);
    EXPECT_EQ(held(ZuanShi), Most) << "it stays at the largest value";
    EXPECT_TRUE(store.UseItem(ZuanShi, Most - 30, {}));
    EXPECT_TRUE(wrote("金币/钻石的消耗需要附加物品消耗原因"));
    store.AddItem(XingZhiChen, 1200);
    store.UpgradeItem(XingZhiChen, 2);
    EXPECT_EQ(ledger.lines,
              (std::vector<std::string>{"2:100", "2:-100 spent", "2:5", "2:-5 spent", fmt::format("1:{}", Most), "1:1",
                                        fmt::format("1:{} spent", 30 - Most), "5:1200"}));
    EXPECT_EQ(store.GetItemDataString(), "1_30_1,5_1200_3,");

    store.LoadConfig();
    EXPECT_EQ(store.GetItemDataString(), "1_30_1,5_1200_3,") << "read back from what was stored";
    EXPECT_TRUE(wrote("存在相同的物品信息 : 1"));
}

TEST_F(ItemsTest, ACopyAndATextOfAnItemLeaveThePlayersOwnAlone) {
    store.AddItem(JinBi, 7);
    store.UpgradeItemTo(JinBi, 4);
    const auto copy = store.CloneItem(JinBi, 100, -1);
    EXPECT_EQ(copy->name, store.GetItem(JinBi)->name);
    EXPECT_EQ(copy->Count(), 100);
    EXPECT_EQ(copy->Level(), 4);
    copy->Save();
    store.LoadConfig();
    EXPECT_EQ(store.GetItemDataString(), "2_7_4,");
    EXPECT_FALSE(store.CloneItem(80, 1, 1));

    store.SaveItemJsonData(JinBi, R"({"new":1})");
    EXPECT_EQ(store.GetItemJsonData(JinBi, ""), R"({"new":1})");
    EXPECT_EQ(store.GetItemJsonData(ZuanShi, "{}"), "{}");

    store.GetItem(XingZhiChen)->tag = store.GetItem(JinBi)->tag = "purse";
    const std::vector<Ref<LItem>> purse = store.getItemsByTag("purse");
    ASSERT_EQ(purse.size(), 2U);
    EXPECT_EQ(purse[0]->itemId, JinBi);
}

TEST_F(ItemsTest, AnUnknownItemChangesNothing) {
    EXPECT_FALSE(store.GetItem(80));
    EXPECT_FALSE(Payment::UseItem(80, 0, 0));
    store.UpgradeItem(80, 1);
    store.SynchronizeItem(80, 5, 5);
    EXPECT_TRUE(wrote("没有找到 80 的物品信息"));
    EXPECT_TRUE(ledger.lines.empty());
    EXPECT_EQ(LItem().Count(), 0);
    EXPECT_TRUE(wrote("cout str is null"));
}

TEST_F(ItemsTest, StoredTextsThatAreNoNumbersReadAsNothing) {
    LPlayerUtils::Save("speed", 1.5F);
    LPlayerUtils::Save("count", -12);
    LPlayerUtils::Save("name", "12 apples");
    EXPECT_EQ(LPlayerUtils::GetFloat("speed", 0), 1.5F);
    EXPECT_EQ(LPlayerUtils::GetInt("count", 3), -12);
    EXPECT_EQ(LPlayerUtils::GetInt("name", 3), 0);
    EXPECT_EQ(LPlayerUtils::GetInt("absent", 3), 3);
    EXPECT_EQ(LPlayerUtils::GetString("count", ""), "-12");
}
