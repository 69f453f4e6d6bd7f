#include "Folder.h"
#include "progress/Progress.h"

#include "progress/LPaymentConfigManager.h"
#include "sdk/VeloSDKManager.h"

namespace {

/// An entry as "kind count gold diamonds materials less rewards id".
std::string toText(const LPayItem& one) {
    std::string materials;
    for (const LPayMaterial& part : one.priceInFragments) materials += fmt::format("{}x{} ", part.itemId, part.count);
    return fmt::format("{} {} {} {} [{}] {} '{}' {}", static_cast<int>(one.isBuy), one.count, one.priceInCoin,
                       one.priceInDiamond, materials, one.priceInLess, one.giveReward, one.id);
}

class PriceTableTest : protected Folder, public Game {
protected:
    PriceTableTest() : Game({.assets = path}) {}

    static int countOf(int itemId, int count, bool exactly = false, DealPayReason deal = DealPayReason::购买) {
        const LPayItem* found = LPaymentConfigManager::GetPayConfigItem(itemId, count, deal, exactly);
        return found ? found->count : 0;
    }
};

} // namespace

TEST_F(PriceTableTest, EntriesStandByKindAndCountAndMayBeShort) {
    struct Content {
        const char* text;
        std::vector<std::string> entries;
    };
    for (const Content& content : {
             Content{"1_10_0_500__0_0_0_|1_1_0_60__0_0_0_|0_5_2000_0__0_0_0_",
                     {"0 5 2000 0 [] 0 '' -2", "1 1 0 60 [] 0 '' -2", "1 10 0 500 [] 0 '' -2"}},
             {"1_1_0_300", {"1 1 0 300 [] 0 '' -2"}},
             {"1_1_0_300__0_80_0_1$2$100$$_9", {"1 1 0 300 [] 80 '1$2$100$$' 9"}},
             {"1_1_0_300_abc#28*10#29*5_0_0_0__x", {"1 1 0 300 [28x10 29x5 ] 0 '' -2"}},
             {"1_1_0_300__0_80_no_gift_9", {"1 1 0 300 [] 80 '' -2"}},
             {"1_1_0_5|", {"0 0 0 0 [] 0 '' -2", "1 1 0 5 [] 0 '' -2"}},
         }) {
        std::vector<std::string> entries;
        for (const LPayItem& one : LPayConfigItem::Parse(1, content.text).datas) entries.push_back(toText(one));
        EXPECT_EQ(entries, content.entries) << content.text;
    }
    EXPECT_EQ(LPayItem::Parse("1_2_100_0__0_80_0_").ToString(), "购买 2个需要100金币(80);   ");
    EXPECT_EQ(LPayItem::Parse("0_3_0_0").ToString(), "升级 3级免费");
}

TEST_F(PriceTableTest, ADealTakesTheFirstEntryThatCoversIt) {
    const char* table = "<LPayConfigs><items>{}</items></LPayConfigs>";
    const auto item = [](int id, const char* content) {
        return fmt::format("<LPayConfigItem><itemId>{}</itemId><content>{}</content></LPayConfigItem>", id, content);
    };
    const char* threeSizes = "1_50_0_9__0_0_0__3|1_1_0_1|1_10_0_2";
    write("data/payConfig.xml", fmt::format(fmt::runtime(table), item(2, threeSizes) + item(9, threeSizes)));
    write("data/payConfig-vMi.xml", fmt::format(fmt::runtime(table), item(10, "1_4_0_1")));
    VeloSDKManager& channel = SceneObject::create("SDKManager").add<VeloSDKManager>();
    EXPECT_EQ(countOf(2, 5), 0) << "nothing is priced before the table is read";

    LPaymentConfigManager::Initialize();
    EXPECT_TRUE(wrote("计费价格信息ID有冲突：3"));
    EXPECT_EQ(countOf(2, 5), 10);
    EXPECT_EQ(countOf(2, 60), 50) << "the largest lot of gold serves";
    EXPECT_EQ(countOf(2, 60, true), 0);
    EXPECT_EQ(countOf(2, 10, true), 10);
    EXPECT_EQ(countOf(9, 60), 0);
    EXPECT_EQ(countOf(2, 1, false, DealPayReason::升级), 0);

    channel.scriptDefineSymbol = "Mi";
    LPaymentConfigManager::Initialize();
    EXPECT_EQ(countOf(10, 1), 4) << "a channel can have prices of its own";
}

using DealTest = Game;

TEST_F(DealTest, RewardsAreGranted) {
    startProgress();
    LPayItem::Parse("1_1_0_0__0_0_0_1$2$100$$**2$13$2$$*3$0$0$gift$taken*7$1$1$$").GiveReward();
    EXPECT_EQ(held(JinBi), 100);
    EXPECT_EQ(Payment::GetItem(DianZiDuYuKan)->Level(), 3);
    EXPECT_EQ(world.preferences->getText("gift"), "taken");
}
