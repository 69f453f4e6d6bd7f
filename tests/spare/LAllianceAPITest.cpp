#include "sdk/Phone.h"

#include "spare/LAllianceAPI.h"

using Api = LAllianceAPI;

namespace {

constexpr const char* JavaName = "com/corvalin/gamecenter/sdk/offline/api/AllianceAPI";

class AllianceTest : public BarePhone {
protected:
    AllianceTest() { Log::setGameLines(true); }

    /// Asks twice at once: each caller hears his own answer, once. Then it asks where there is no such method.
    template <class Operation, class... Arguments>
    void check(const Operation& ask, const std::string& method, const Arguments&... arguments) {
        SCOPED_TRACE(method);
        std::string heard;
        java().calls.clear();
        for (const std::string who : {"a", "b"})
            ask(arguments..., [&heard, who](const std::string& answer) { heard += who + "[" + answer + "]"; });
        std::vector<std::string> receivers;
        for (const JavaStandIn::Call& call : java().calls) {
            receivers.push_back(std::get<std::string>(call.arguments.back()));
            EXPECT_EQ(call.className, JavaName);
            EXPECT_EQ(call.method, method);
            EXPECT_EQ(call.arguments, (std::vector<JavaValue>{arguments..., receivers.back()}));
        }
        ASSERT_EQ(receivers.size(), 2U);
        for (const char* answer : {"broken", "again"})
            for (const int caller : {1, 0}) JavaBridge::Send(receivers[caller], "OnResult", answer);
        EXPECT_EQ(std::exchange(heard, ""), "b[broken]a[broken]");

        java().missingMethods = {method};
        ask(arguments..., [&](const std::string& answer) { heard += "[" + answer + "]"; });
        EXPECT_EQ(heard, "[]");
        EXPECT_TRUE(wrote(fmt::format("GetStaticMethodID Error: {}.{}", JavaName, method)));
    }
};

} // namespace

TEST_F(AllianceTest, EachOperationReachesItsMethod) {
    check(Api::createAlliance, "createAlliance", "星火", "icon", 10);
    check(Api::getAllAlliance, "getAllAlliance");
    check(Api::queryAllianceByName, "queryAllianceByName", "星火");
    check(Api::queryAllianceById, "queryAllianceById", 4);
    check(Api::getAllianceUsers, "getAllianceUsers", 4);
    check(Api::intentJoinAlliance, "intentJoinAlliance", 4, 30, 900);
    check(Api::getIntentJoinAllianceDatas, "getIntentJoinAllianceDatas", 4);
    check(Api::accessJoinAlliance, "accessJoinAlliance", 4, "who", 900);
    check(Api::refuseJoinAlliance, "refuseJoinAlliance", 4, "who");
    check(Api::leaveAlliance, "leaveAlliance", 4, "who");
    check(Api::upgradeAlliance, "upgradeAlliance", 4, 2);
    check(Api::updateAllianceInfo, "updateAllianceInfo", 4, "fund", 50);
    check(Api::modifyAllianceInfo, "modifyAllianceInfo", 4, "notice", "hello");
    check(Api::uploadEnterGameStatus, "uploadEnterGameStatus", 4);
    check(Api::uploadExitGameStaus, "uploadExitGameStaus", 4);
    check(Api::getAllianceDynamicInfo, "getAllianceDynamicInfo", 4);
    check(Api::changeAlliancePosition, "changeAlliancePosition", 4, 1, "who");
    check(Api::intentAlliancePresident, "intentAlliancePresident", 4);
    check(Api::getIntentAlliancePresidentInfo, "getIntentAlliancePresidentInfo", 4);
    check(Api::queryUserAllianceId, "queryUserAllianceId");
    check(Api::queryAllianceRedPackInfo, "queryAllianceRedPackInfo", 4);
    check(Api::uploadOpenAllianceRedPack, "uploadOpenAllianceRedPack", 4, "whose", "when");
    check(Api::queryRoleInfo, "queryRoleInfo", "who");
    check(Api::getAllianceOnlineInfo, "getAllianceOnlineInfo", 4);
    check(Api::uploadLikeSomeoneEvent, "uploadLikeSomeoneEvent", "who");
    check(Api::addAllianceSystemMessage, "addAllianceSystemMessage", 4, "hello");
    check(Api::getAllianceSystemMessages, "getAllianceSystemMessages", 4);
    check(Api::queryChatServerId, "queryChatServerId");
}

TEST_F(AllianceTest, NobodyNeedsToHearTheAnswer) {
    Api::leaveAlliance(4, "who");
    Api::queryAlliance({{"name", "星火"}, {"level", "2"}});
    EXPECT_EQ(calls(),
              (std::vector<std::string>{"leaveAlliance 4 who ", R"(queryAlliance {"level":"2","name":"星火"} )"}));
    java().missingClasses = {JavaName};
    Api::leaveAlliance(4, "who");
    std::string heard;
    Api::getAllAlliance([&](const std::string& answer) { heard += "[" + answer + "]"; });
    EXPECT_EQ(heard, "[]");
    EXPECT_EQ(calls(), std::vector<std::string>());
    EXPECT_TRUE(wrote("Find AllianceAPI Error"));
}
