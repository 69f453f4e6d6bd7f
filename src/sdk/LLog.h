#pragma once
#include "engine/Log.h"

/// The maker's own lines in the log.
class LLog {
public:
    static void d(const std::string& msg) { Log::info("{}", msg); }
    static void e(const std::string& msg) { Log::error("{}", msg); }
};
