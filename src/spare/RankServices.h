#pragma once
/// Leaderboards and duels between players. Both SDKs that the maker's builds carry offer the same services, each behind
/// a Java class of its own; a build uses those of one. The game itself has no use for them yet.

#include "engine/SceneObject.h"
#include "sdk/JavaBridge.h"

#include <map>

/// Where an SDK has its rank services.
struct RankSDK {
    const char* javaClass;
    const char* testPath; ///< for development hosts
};
inline constexpr RankSDK VeloRanks{"com.corvalin.gamecenter.sdk.offline.api.RankAPI", "/tallfern/"};
inline constexpr RankSDK HuxRanks{"com.games.qv.sdks.account.rank.RankAPI", "/qv/"};

/// What the services have in common. An answer comes as a message to the object "SDKLinkUI", and goes to the last
/// caller of its kind. Where nobody can be asked, an empty one comes at once.
class RankService : public Component, public JavaListener {
public:
    using OnText = std::function<void(const std::string& answer)>;

    void onCreate() override;

protected:
    explicit RankService(const RankSDK& itsSdk) : sdk(itsSdk) {}

    template <class T>
    static T& InstanceOf() {
        static Ref<T> known;
        if (!known) known = LinkUI().getOrAdd<T>();
        return *known;
    }

    /// What is asked: names serve the test service, Java takes the values in their order.
    using Values = std::vector<std::pair<const char*, JavaValue>>;

    /// Asks the Java method, or else the test service. The answer comes to the method of that name.
    void Ask(const std::string& method, const std::string& answerMethod, const std::string& path, const Values& values);
    /// False when there is no such Java method.
    bool AskJava(const std::string& method, const std::string& answerMethod, const Values& values) const;
    std::string AskTestService(const std::string& path, const Values& values) const;

private:
    static SceneObject& LinkUI();

    const RankSDK& sdk;
    JavaClass mJavaClass;
};

/// A player's place in a leaderboard.
struct CommonRankItem {
    std::string uid, nickname;
    int rankNum = -1;
    float score = -1, scoreExt = -1;

    std::string ToString() const; ///< for people, a line for each value
};

struct CommonRankData {
    std::optional<CommonRankItem> myRank;
    std::vector<CommonRankItem> ranks;
    std::string data; ///< the whole answer

    /// Takes what it can read of an answer.
    static CommonRankData Parse(const std::string& answer);
};

/// Leaderboards. The rules leave players out of one, as the service reads them.
class RankBoards : public RankService {
public:
    using OnScore = std::function<void(float score, float scoreExt, const std::string& answer)>;

    void SetRanks(const std::string& rank_type, float score, float score_ext, const std::string& blackExtRulesJson,
                  OnScore callback);
    void SetRanks(const std::string& rank_type, float score, const std::string& blackExtRulesJson, OnScore callback) {
        SetRanks(rank_type, score, -1, blackExtRulesJson, std::move(callback));
    }
    void GetRanks(const std::string& rank_type, int limit, const std::string& blackExtRulesJson,
                  std::function<void(const CommonRankData&)> callback);

    // Answers.
    void OnSetRanksCallback(const std::string& answer);
    void OnGetRanksCallback(const std::string& answer);

    OPERATIONS(RankBoards, OnSetRanksCallback, OnGetRanksCallback)

protected:
    using RankService::RankService;

private:
    OnScore mSetRanksCallback;
    std::function<void(const CommonRankData&)> mGetRanksCallback;
};

/// Who fights for a player in a duel, by number.
struct GamingRoleInfo {
    int roleId = 0, petId = 0, riderId = 0;
};

/// Duels against other players' archives.
class RankDuels : public RankService {
public:
    void SetPvpArchive(const std::string& jsonData, OnText callback);
    void GetPvpArchive(const std::string& rank_type, OnText callback);
    void GetPvpRank(const std::string& rank_type, int startRank, int endRank, bool getOldRank, OnText callback);
    void SetPvpRank(const std::string& rank_type, float scoreChange, OnText callback);
    void GetPvpRival(const std::string& rank_type, const std::string& fuid, OnText callback);
    void getPvpNearUsers(const std::string& rank_type, float score, OnText callback);
    /// Any other action of the service. Answers name theirs, so several can be under way. Where the service can't be
    /// asked, none comes.
    void getCommonPVPData(const std::string& action, const std::map<std::string, std::string>& param, OnText callback);

    // Answers.
    void OnSetPvpArchiveCallback(const std::string& answer) { Tell("OnSetPvpArchiveCallback", answer); }
    void OnGetPvpArchiveCallback(const std::string& answer) { Tell("OnGetPvpArchiveCallback", answer); }
    void OnGetPvpRankCallback(const std::string& answer) { Tell("OnGetPvpRankCallback", answer); }
    void OnSetPvpRankCallback(const std::string& answer) { Tell("OnSetPvpRankCallback", answer); }
    void OnGetPvpRivalCallback(const std::string& answer) { Tell("OnGetPvpRivalCallback", answer); }
    void OnGetPvpNearUsersCallback(const std::string& answer) { Tell("OnGetPvpNearUsersCallback", answer); }
    void OnGetCommonPVPDataCallback(const std::string& answer);

    OPERATIONS(RankDuels, OnSetPvpArchiveCallback, OnGetPvpArchiveCallback, OnGetPvpRankCallback, OnSetPvpRankCallback,
               OnGetPvpRivalCallback, OnGetPvpNearUsersCallback, OnGetCommonPVPDataCallback)

protected:
    using RankService::RankService;

private:
    void Tell(const std::string& request, const std::string& answer);

    std::map<std::string, OnText> callbacks; ///< by the method that hears the answer, or by action
};

// ---------------------------------------------------------------- of each SDK

class LCommonRank : public RankBoards {
public:
    LCommonRank() : RankBoards(VeloRanks) {}
    static LCommonRank& Instance() { return InstanceOf<LCommonRank>(); }
};
class LCommonPVPRank : public RankDuels {
public:
    LCommonPVPRank() : RankDuels(VeloRanks) {}
    static LCommonPVPRank& Instance() { return InstanceOf<LCommonPVPRank>(); }
};
class CommonRank : public RankBoards {
public:
    CommonRank() : RankBoards(HuxRanks) {}
    static CommonRank& Instance() { return InstanceOf<CommonRank>(); }
};
class CommonPVPRank : public RankDuels {
public:
    CommonPVPRank() : RankDuels(HuxRanks) {}
    /// This SDK's name for it.
    void GetPvpUserList(const std::string& rank_type, float score, OnText callback) {
        getPvpNearUsers(rank_type, score, std::move(callback));
    }
    static CommonPVPRank& Instance() { return InstanceOf<CommonPVPRank>(); }
};
