#pragma once
#include "engine/Field.h"
#include "progress/LGameEvent.h"
#include "sdk/JavaBridge.h"

enum class LLogType : int {
    死亡日志 = 1, ///< a stage has ended
    消费日志 = 2, ///< gold or diamonds were spent
    产出日志 = 5,
    临时日志 = 6,
    点击日志 = 7,
    页面跳转日志 = 8, ///< a button led somewhere
    界面展示日志 = 10,
};

/// Writes the game's records to the maker's log service: one call to begin, one for each value, one to send.
class LLogSender : public Object {
public:
    void Initialize();
    /// Whether the service wants this kind of record. It gets all of them.
    bool IsLogOn(LLogType type) const;

    void SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark);
    /// Only while there is a network, as with the next one.
    void sendPlayLog(bool isWin, int revieveCount, float distance, float score, int gameTimeSeconds,
                     int coinCollection);
    void sendConsumeLog(int costCoinOrDiamondCount, int costItemId, std::optional<LogData> data);

    void OnItemCountChanged(const LItemCountChangeEvent& event);
    void onGotInitLog(const std::string& text);

private:
    using Value = std::pair<const char*, JavaValue>;
    void Send(LLogType type, const std::vector<Value>& values);

    std::vector<int> logsFlag; ///< 1 for each kind that is wanted, from kind 1 on
    JavaClass mLogJavaCls;
};
