#pragma once
/// What is told over `LGameEventDispatcher`: one class for each kind of event, known by its tag.

#include "sdk/LogData.h"

#include <optional>
#include <string_view>

class LGameEvent {
public:
    explicit LGameEvent(std::string_view tag) : _TAG(tag) {}

    std::string_view _TAG;
};

/// The count of an item has changed.
class LItemCountChangeEvent : public LGameEvent {
public:
    static constexpr std::string_view EVENT_TAG = "LItemCountChangeEvent";

    LItemCountChangeEvent(int item, int change, std::optional<LogData> why)
        : LGameEvent(EVENT_TAG), itemId(item), isConsume(change < 0), nums(change), mLogData(std::move(why)) {}

    int itemId;
    bool isConsume; ///< a spend
    int nums;       ///< the change, with its sign
    std::optional<LogData> mLogData;
};

/// The level of an item has changed.
class LItemUpgradeEvent : public LGameEvent {
public:
    static constexpr std::string_view EVENT_TAG = "LItemUpgradeEvent";

    explicit LItemUpgradeEvent(int item) : LGameEvent(EVENT_TAG), itemId(item) {}

    int itemId;
};

/// Other data of the game has changed.
class LGameDataChanedEvent : public LGameEvent {
public:
    static constexpr std::string_view EVENT_TAG = "LGameDataChanedEvent";

    explicit LGameDataChanedEvent(int data) : LGameEvent(EVENT_TAG), dataId(data) {}

    int dataId; ///< which, as its sender and its listeners agree
};
