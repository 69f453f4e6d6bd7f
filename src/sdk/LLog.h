#pragma once
#include "engine/Log.h"

/// The maker's log.
class LLog {
public:
    static void e(const std::string& msg) { Log::error("{}", msg); }
};
