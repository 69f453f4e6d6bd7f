#include "foundation/DebugUtil.h"

#include "engine/EnumNames.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "foundation/Tool.h"

namespace {

struct Levels {
    int shown = 63;
};

/// "Enemy.ReceiveAttack()" from a compiler's "void Enemy::ReceiveAttack(const AttackParam&)".
std::string callerName(std::string function) {
    function.resize(std::min(function.find('('), function.size()));
    function = Tool::GetSubString(function, " ");
    for (std::size_t at; (at = function.find("::")) != std::string::npos;) {
        function.erase(at, 1);
        function[at] = '.';
    }
    return function + "()";
}

} // namespace

int& DebugUtil::CurrentLogLevels() { return world().only<Levels>().shown; }

void DebugUtil::Except(const std::exception& ex, const std::string& message) {
    Write(E_LogLevel::EXCEPTION, (message.empty() ? "" : message + "\n") + ex.what());
}

void DebugUtil::Log(E_LogLevel level, const std::string& message, bool isShowStack, const Place& caller) {
    std::string text = message + "\n";
    if (isShowStack)
        text += fmt::format("{}\n源文件：{},行号：{}", callerName(caller.function_name()),
                            Tool::GetSubString(caller.file_name(), "/"), caller.line());
    Write(level, text);
}

void DebugUtil::Write(E_LogLevel level, const std::string& text) {
    if (!(CurrentLogLevels() & static_cast<int>(level))) return;
    const Log::Level console = level == E_LogLevel::INFO      ? Log::Level::Info
                               : level == E_LogLevel::WARNING ? Log::Level::Warning
                                                              : Log::Level::Error;
    Log::write(console, fmt::format("{} [{}]: {}", toText(world().clock.now()), nameOf(level), text));
}
