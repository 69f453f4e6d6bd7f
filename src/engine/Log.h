#pragma once
/// The engine's console. Game code writes `info`, `warning` and `error` lines, which the game can silence as a whole;
/// `fault` is for what the engine itself reports (caught failures, content errors, failed writes) and always gets out.

#include <functional>
#include <string>
#include <string_view>

#include <fmt/core.h>

namespace Log {

enum class Level { Info, Warning, Error, Fault };

using Listener = std::function<void(Level, const std::string&)>;

/// Writes one line, hands it to every listener, then to the console.
void write(Level level, const std::string& line);

/// Silences the game's own lines, or lets them out again. Faults stay.
void setGameLines(bool shown);

/// Adds a listener under a name; one of the same name is replaced, an empty one removed.
void listen(const std::string& name, Listener listener);

/// Where lines end up: by default standard output, errors and faults on standard error.
void setConsole(Listener console);

template <class... Args>
void info(fmt::format_string<Args...> text, Args&&... args) {
    write(Level::Info, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void warning(fmt::format_string<Args...> text, Args&&... args) {
    write(Level::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void error(fmt::format_string<Args...> text, Args&&... args) {
    write(Level::Error, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void fault(fmt::format_string<Args...> text, Args&&... args) {
    write(Level::Fault, fmt::format(text, std::forward<Args>(args)...));
}

} // namespace Log
