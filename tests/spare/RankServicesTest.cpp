#include "sdk/Phone.h"

#include "sdk/LCorvalin.h"
#include "sdk/LLogSender.h"
#include "spare/RankServices.h"

using Calls = std::vector<std::string>;
using OnText = RankService::OnText;

namespace {

struct FirstSdk {
    using Boards = LCommonRank;
    using Duels = LCommonPVPRank;
    static constexpr const char* javaClass = "com.corvalin.gamecenter.sdk.offline.api.RankAPI";
    static constexpr const char* testPath = "/tallfern/";
    static constexpr auto nearUsers = &LCommonPVPRank::getPvpNearUsers;
};
struct SecondSdk {
    using Boards = CommonRank;
    using Duels = CommonPVPRank;
    static constexpr const char* javaClass = "com.games.qv.sdks.account.rank.RankAPI";
    static constexpr const char* testPath = "/qv/";
    static constexpr auto nearUsers = &CommonPVPRank::GetPvpUserList;
};

/// Something to ask, and how it must arrive.
struct Request {
    std::function<void(OnText hear)> ask;
    std::string call; ///< at the Java side: method, arguments, and the method that takes the answer
    std::string form; ///< at the test service of a development host

    std::string method() const { return call.substr(0, call.find(' ')); }
    std::string answerMethod() const { return call.substr(call.rfind(' ') + 1); }
    std::string path() const { return form.substr(0, form.find(' ')); }

    /// What a caller hears who asks now.
    std::string answerNow() const {
        std::string heard;
        ask([&](const std::string& answer) { heard += "[" + answer + "]"; });
        return heard;
    }
};

template <class Sdk>
class RankTest : public BarePhone {
protected:
    typename Sdk::Boards& boards() { return Sdk::Boards::Instance(); }
    typename Sdk::Duels& duels() { return Sdk::Duels::Instance(); }

    static auto ofScore(OnText hear) {
        return [hear](float, float, const std::string& answer) { hear(answer); };
    }
    static auto ofRanks(OnText hear) {
        return [hear](const CommonRankData& ranks) { hear(ranks.data); };
    }
    const std::vector<Request> requests{
        {[this](OnText hear) { boards().SetRanks("day", 12, 7.5, "{}", ofScore(hear)); },
         "setRanksT day 12.000000 7.500000 {} OnSetRanksCallback",
         "ranks/setRanks rank_type=day score=12 score_ext=7.5 black_ext_rules={}"},
        {[this](OnText hear) { boards().SetRanks("day", 12, "{}", ofScore(hear)); },
         "setRanksT day 12.000000 -1.000000 {} OnSetRanksCallback",
         "ranks/setRanks rank_type=day score=12 score_ext=-1 black_ext_rules={}"},
        {[this](OnText hear) { boards().GetRanks("day", 5, "{}", ofRanks(hear)); },
         "getRanksT day 5 {} OnGetRanksCallback", "ranks/getRanks rank_type=day limit=5 black_ext_rules={}"},
        {[this](OnText hear) { duels().SetPvpArchive("[1]", hear); }, "setPvpArchiveT [1] OnSetPvpArchiveCallback",
         "commonpvp/setArchive data=[1]"},
        {[this](OnText hear) { duels().GetPvpArchive("week", hear); }, "getPvpArchiveT week OnGetPvpArchiveCallback",
         "commonpvp/getArchive type=week"},
        {[this](OnText hear) { duels().GetPvpRank("week", 2, 10, true, hear); },
         "getPvpRankT week 2 10 true OnGetPvpRankCallback", "commonpvp/getRank type=week startR=2 endR=10 old=1"},
        {[this](OnText hear) { duels().SetPvpRank("week", -3, hear); },
         "setPvpRankT week -3.000000 OnSetPvpRankCallback", "commonpvp/setRank type=week value=-3"},
        {[this](OnText hear) { duels().GetPvpRival("week", "me", hear); }, "getPvpRivalT week me OnGetPvpRivalCallback",
         "commonpvp/getRival type=week fuid=me"},
        {[this](OnText hear) { (duels().*Sdk::nearUsers)("week", 40, hear); },
         "getPvpNearUsersT week 40.000000 OnGetPvpNearUsersCallback", "commonpvp/getNearUsers type=week value=40"},
    };

    static void answer(const std::string& method, const std::string& text) {
        EXPECT_TRUE(JavaBridge::Send("SDKLinkUI", method, text)) << method;
    }
};
using Sdks = testing::Types<FirstSdk, SecondSdk>;
TYPED_TEST_SUITE(RankTest, Sdks);

} // namespace

TYPED_TEST(RankTest, RequestsReachTheirMethodsAndTheLastCallerHearsTheAnswers) {
    for (const Request& request : this->requests) {
        std::string heard;
        for (const std::string who : {"first", "second"})
            request.ask([&heard, who](const std::string& answer) { heard += who + "[" + answer + "]"; });
        EXPECT_EQ(java().calls.back().className, TypeParam::javaClass);
        EXPECT_EQ(calls(), Calls(2, request.call));
        for (const char* text : {"{}", "broken", ""}) this->answer(request.answerMethod(), text);
        EXPECT_EQ(heard, "second[{}]second[broken]second[]") << request.call;

        java().missingMethods = {request.method()};
        EXPECT_EQ(request.answerNow(), "[]") << request.call;
        java().missingMethods = {};
    }
}

TYPED_TEST(RankTest, WithoutItsClassAnSdkAnswersEmpty) {
    java().missingClasses = {TypeParam::javaClass};
    for (const Request& request : this->requests) EXPECT_EQ(request.answerNow(), "[]") << request.call;
    this->duels().getCommonPVPData("a", {}, [](auto&) { ADD_FAILURE() << "an action has no empty answer"; });
}

TYPED_TEST(RankTest, ADevelopmentHostAsksTheTestService) {
    JavaBridge::Instance().mode = RunMode::DevelopmentHost;
    LCorvalin& account = SceneObject::create("LCorvalin").add<LCorvalin>();
    account.chanelId = "9000001";
    account.appId = 4;
    account.testUidOnPC = "me";
    const std::string player = " channel_id=9000001 app_id=4 guid=me version=1 unlock=1";
    const auto sent = [&](std::string form) {
        return Calls{TypeParam::testPath + form.insert(form.find(' '), player)};
    };
    for (const Request& request : this->requests) {
        java().answer(TypeParam::testPath + request.path(), "text");
        EXPECT_EQ(request.answerNow(), "[text]") << request.form;
        EXPECT_EQ(calls(), sent(request.form));
    }

    std::string heard;
    for (const char* text : {"", "broken", R"({"status":1})"}) {
        java().answer(TypeParam::testPath + std::string("commonpvp/commonInterface"), text);
        this->duels().getCommonPVPData("a", {{"b", "c"}}, [&](const std::string& answer) { heard += answer; });
        EXPECT_EQ(calls(), sent(R"(commonpvp/commonInterface action=a param={"b":"c"})"));
    }
    EXPECT_EQ(heard, R"({"actionCode":"a"}{"status":1,"actionCode":"a"})");
}

TYPED_TEST(RankTest, ActionsAreAnsweredByTheirNames) {
    std::string heard;
    for (const std::string action : {"a", "b"})
        this->duels().getCommonPVPData(action, {{"c", "d"}}, [&heard, action](auto&) { heard += action; });
    this->duels().getCommonPVPData("e", {}, {});
    EXPECT_EQ(calls(), (Calls{R"(getCommonDataT a {"c":"d"} OnGetCommonPVPDataCallback)",
                              R"(getCommonDataT b {"c":"d"} OnGetCommonPVPDataCallback)",
                              "getCommonDataT e  OnGetCommonPVPDataCallback"}));
    for (const char* text : {R"({"actionCode":"b"})", R"({"actionCode":"a"})", R"({"actionCode":"x"})", "broken", ""})
        this->answer("OnGetCommonPVPDataCallback", text);
    EXPECT_EQ(heard, "ba");
}

TEST_F(BarePhone, LeaderboardsAreReadAsFarAsTheyGo) {
    LCommonRank& boards = LCommonRank::Instance();
    std::string heard;
    boards.SetRanks("day", 12, "",
                    [&](float score, float more, auto&) { heard += fmt::format("{} {};", score, more); });
    for (const char* answer :
         {R"({"data": {"score": "7.5"}})", R"({"data": {"score": 3, "score_ext": "x"}})", R"({"data": [1]})", "broken"})
        boards.OnSetRanksCallback(answer);
    EXPECT_EQ(heard, "7.5 -1;3 -1;-1 -1;-1 -1;");

    const auto show = [](const CommonRankItem& one) {
        return fmt::format("{} {} {} {} {}", one.uid, one.nickname, one.rankNum, one.score, one.scoreExt);
    };
    const CommonRankData read = CommonRankData::Parse(
        R"({"myRank": {"uid": 3, "nickname": "me", "rank": "8", "score": 1.5, "score_ext": 2},
            "data": [{"rank": "x", "score": "y"}, 4, {}]})");
    ASSERT_TRUE(read.myRank && read.ranks.size() == 2);
    EXPECT_EQ(read.myRank->ToString(), "用户ID => 3\n昵称 => me\n名次 => 8\n分数 => 1.5\n其他 => 2\n");
    EXPECT_EQ(show(read.ranks[0]), "  0 0 -1");
    EXPECT_EQ(show(read.ranks[1]), "  -1 -1 -1");
}

TEST_F(BarePhone, AnAnswerMayBringTheNextRequest) {
    LCommonRank& boards = LCommonRank::Instance();
    std::vector<int> heard;
    boards.GetRanks("day", 1, "", [&, first = std::vector{1}](auto&) {
        boards.GetRanks("day", 2, "", [&](auto&) { heard.push_back(2); });
        heard.push_back(first[0]);
    });
    boards.OnGetRanksCallback("");
    boards.OnGetRanksCallback("");
    EXPECT_EQ(heard, (std::vector{1, 2}));
}
