#pragma once
#include <optional>

/// Why something was spent.
enum LPayReason : int { 购买物品 = 1, 升级物品 = 4 };

/// Travels with a spend and says what it was for and on which page it happened.
struct LogData {
    int pageName = -1; ///< an `LLogPage` id
    int type = 0;      ///< an `LPayReason`
    int forItemId = 0;
    int itemCount = 0;

    /// A page below 1 stands for the page now on top.
    static LogData Get(int type, int forItemId, int count, int pageName);
    /// Whether a record says too little to be useful; what it lacks goes to the log.
    static bool IsNullOrEmpty(const std::optional<LogData>& data);
};
