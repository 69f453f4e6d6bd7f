#pragma once
#include <string>
#include <vector>

/// A player in the older leaderboard.
struct LRankUser {
    std::string nickName = "--", userId, score = "0";
    int rank = 0;
    bool mySelf = false;

    void LogShow() const;
};

/// The older leaderboard as it is answered. Those in use now are in `RankServices.h`.
struct LRankData {
    std::string overTime, userCount, imageUrl;
    LRankUser mSelf;
    std::vector<LRankUser> rankUsers;
};

/// The day's best score, which the maker's pages are told. The game itself records none.
class LRank {
public:
    /// Takes the stored values; those of another day are gone.
    static void Initialize();

    static int highestScore();
    static int highestDistance();
};
