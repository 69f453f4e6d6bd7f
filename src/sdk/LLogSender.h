#pragma once
#include "engine/Field.h"
#include "progress/LGameEvent.h"
#include "sdk/JavaBridge.h"

#include <nlohmann/json.hpp>

enum class LLogType : int {
    死亡日志 = 1, ///< a stage has ended
    消费日志 = 2, ///< gold or diamonds were spent
    产出日志 = 5,
    临时日志 = 6,
    点击日志 = 7,
    页面跳转日志 = 8, ///< a button led somewhere
    界面展示日志 = 10,
};

/// Writes the game's records to the maker's log service.
class LLogSender : public Object {
public:
    void Initialize();
    /// Whether the service wants this kind of record. It gets all of them.
    bool IsLogOn(LLogType type) const;

    // A record of any kind: begun, filled value by value, sent.
    void InitLog(LLogType type);
    /// A text, a whole number or a float, by the name of the service's setter: "setPageFrom".
    template <class Value>
    void CallMethod(const std::string& setter, const Value& value) {
        mLogJavaCls.call(setter, value);
        logData[setter] = value;
    }
    void SendLog(LLogType type);

    // The game's own.
    void SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark);
    /// Only while there is a network, as with the next one.
    void sendPlayLog(bool isWin, int revieveCount, float distance, float score, int gameTimeSeconds,
                     int coinCollection);
    void sendConsumeLog(int costCoinOrDiamondCount, int costItemId, std::optional<LogData> data);

    void OnItemCountChanged(const LItemCountChangeEvent& event);
    void onGotInitLog(const std::string& text);

private:
    std::vector<int> logsFlag; ///< 1 for each kind that is wanted, from kind 1 on
    JavaClass mLogJavaCls;
    Json logData; ///< the record under way, by setter; null before the first one
};
