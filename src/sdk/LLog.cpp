/*
 * Filters messages by a bit mask kept in the world and passes the rest to the engine's log at the
 * matching severity.
 */
#include "sdk/LLog.h"

#include "engine/Log.h"
#include "engine/World.h"

namespace {
struct Levels {
    int shown = static_cast<int>(PrintLogLevel::ALL);
};
// Each level is one bit: with `shown` at 6, Debug gives 6 & 1 = 0 and is dropped, while Error
// gives 6 & 4 = 4.
bool IsShown(PrintLogLevel level) { return world().only<Levels>().shown & static_cast<int>(level); }
} // namespace

void LLog::d(const std::string& msg) {
    if (IsShown(PrintLogLevel::Debug)) Log::info("{}", msg);
}
void LLog::w(const std::string& msg) {
    if (IsShown(PrintLogLevel::Warining)) Log::warning("{}", msg);
}
void LLog::e(const std::string& msg) {
    if (IsShown(PrintLogLevel::Error)) Log::error("{}", msg);
}

void LLog::SetPrintLogTypes(int levels) { world().only<Levels>().shown = levels; }
