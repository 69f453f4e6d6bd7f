#pragma once
#include <exception>
#include <string>

enum class PrintLogLevel : int { NONE = 0, Debug = 1, Warining = 2, Error = 4, ALL = 7 };

/// The maker's own lines in the log, with a switch for each level.
class LLog {
public:
    static void d(const std::string& msg);
    static void w(const std::string& msg);
    static void e(const std::string& msg);
    static void e(const std::exception& exception) { e(std::string(exception.what())); }

    /// Which levels are written: `PrintLogLevel` values added up.
    static void SetPrintLogTypes(int levels);
};
