#pragma once
/// Lists and numbers written as text, as tables and stored values hold them: "10;20;40", "0_-1".

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The pieces between the separators; empty ones too.
std::vector<std::string_view> split(std::string_view text, char separator);

/// The whole number a text holds, with white space around it or not; nothing when it is none.
std::optional<int> readInt(std::string_view text);
/// The same for a number with decimals; its decimal sign is a point, whatever the device's is.
std::optional<float> readFloat(std::string_view text);

/// The whole part of a value that is shown, whatever its decimals have lost on the way: 0.012 * 1000 makes 12.
int wholeOf(float value);

/// The Latin letters in lower case.
std::string toLower(std::string text);
