#include "foundation/Texts.h"

#include <charconv>
#include <cmath>

std::vector<std::string_view> split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (;;) {
        const std::size_t end = text.find(separator);
        pieces.push_back(text.substr(0, end));
        if (end == std::string_view::npos) return pieces;
        text.remove_prefix(end + 1);
    }
}

namespace {

template <class T>
std::optional<T> readNumber(std::string_view text) {
    constexpr std::string_view WhiteSpace = " \t\r\n";
    const std::size_t begin = text.find_first_not_of(WhiteSpace);
    if (begin == std::string_view::npos) return {};
    text = text.substr(begin, text.find_last_not_of(WhiteSpace) + 1 - begin);
    T value = 0;
    const auto [stop, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || stop != text.data() + text.size()) return {};
    return value;
}

} // namespace

std::optional<int> readInt(std::string_view text) { return readNumber<int>(text); }
std::optional<float> readFloat(std::string_view text) { return readNumber<float>(text); }

int wholeOf(float value) { return static_cast<int>(value + std::copysign(0.001F, value)); }

std::string toLower(std::string text) {
    for (char& letter : text)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return text;
}
