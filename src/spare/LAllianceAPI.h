#pragma once
#include "sdk/JavaBridge.h"

#include <map>

/// The alliances of the maker's service. The game itself has none yet. Each operation asks the Java method of its name:
///
///     LAllianceAPI::queryAllianceByName("星火", [](const std::string& answer) { … });
///
/// The answer comes once, as the service writes it; an empty one at once when it can't be asked.
class LAllianceAPI {
public:
    using OnText = std::function<void(const std::string& answer)>;
    using Text = std::string;

    template <class... Args>
    struct Operation {
        const char* method;
        void operator()(Args... arguments, OnText callback = {}) const {
            Call(method, {std::move(arguments)...}, std::move(callback));
        }
    };

    static constexpr Operation<Text, Text, int> createAlliance{"createAlliance"}; ///< name, icon, least strength
    static constexpr Operation<> getAllAlliance{"getAllAlliance"};
    static constexpr Operation<Text> queryAllianceByName{"queryAllianceByName"};
    /// By anything that the service knows of them.
    static void queryAlliance(const std::map<std::string, std::string>& query, OnText callback = {});

    // The first number is the alliance.
    static constexpr Operation<int> queryAllianceById{"queryAllianceById"};
    static constexpr Operation<int> getAllianceUsers{"getAllianceUsers"};
    static constexpr Operation<int, int, int> intentJoinAlliance{"intentJoinAlliance"}; ///< the user's level, strength
    static constexpr Operation<int> getIntentJoinAllianceDatas{"getIntentJoinAllianceDatas"};
    static constexpr Operation<int, Text, int> accessJoinAlliance{"accessJoinAlliance"}; ///< who, strength
    static constexpr Operation<int, Text> refuseJoinAlliance{"refuseJoinAlliance"};
    static constexpr Operation<int, Text> leaveAlliance{"leaveAlliance"};
    static constexpr Operation<int, int> upgradeAlliance{"upgradeAlliance"};              ///< from its level
    static constexpr Operation<int, Text, int> updateAllianceInfo{"updateAllianceInfo"};  ///< what, by how much
    static constexpr Operation<int, Text, Text> modifyAllianceInfo{"modifyAllianceInfo"}; ///< what, to what
    static constexpr Operation<int> uploadEnterGameStatus{"uploadEnterGameStatus"};
    static constexpr Operation<int> uploadExitGameStaus{"uploadExitGameStaus"};
    static constexpr Operation<int> getAllianceDynamicInfo{"getAllianceDynamicInfo"};
    static constexpr Operation<int, int, Text> changeAlliancePosition{"changeAlliancePosition"}; ///< to which, who
    static constexpr Operation<int> intentAlliancePresident{"intentAlliancePresident"};
    static constexpr Operation<int> getIntentAlliancePresidentInfo{"getIntentAlliancePresidentInfo"};
    static constexpr Operation<int> queryAllianceRedPackInfo{"queryAllianceRedPackInfo"};
    static constexpr Operation<int, Text, Text> uploadOpenAllianceRedPack{"uploadOpenAllianceRedPack"}; ///< whose, when
    static constexpr Operation<int> getAllianceOnlineInfo{"getAllianceOnlineInfo"};
    static constexpr Operation<int, Text> addAllianceSystemMessage{"addAllianceSystemMessage"};
    static constexpr Operation<int> getAllianceSystemMessages{"getAllianceSystemMessages"};

    static constexpr Operation<> queryUserAllianceId{"queryUserAllianceId"};
    static constexpr Operation<Text> queryRoleInfo{"queryRoleInfo"};
    static constexpr Operation<Text> uploadLikeSomeoneEvent{"uploadLikeSomeoneEvent"};
    static constexpr Operation<> queryChatServerId{"queryChatServerId"};

private:
    static void Call(const std::string& method, std::vector<JavaValue> arguments, OnText callback);
};
