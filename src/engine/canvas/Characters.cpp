#include "engine/canvas/Characters.h"

std::string_view takeCharacter(std::string_view& text) {
    if (text.empty()) return {};
    const auto first = static_cast<unsigned char>(text[0]);
    const std::size_t wanted = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : first >= 0xC0 ? 2 : 1;
    std::size_t length = 1;
    while (length < wanted && length < text.size() && (static_cast<unsigned char>(text[length]) & 0xC0) == 0x80)
        ++length;
    const std::string_view character = text.substr(0, length);
    text.remove_prefix(length);
    return character;
}

std::size_t characterCount(std::string_view text) {
    std::size_t count = 0;
    while (!takeCharacter(text).empty()) ++count;
    return count;
}

std::string_view firstCharacters(std::string_view text, std::size_t count) {
    std::string_view rest = text;
    while (count-- > 0 && !rest.empty()) takeCharacter(rest);
    return text.substr(0, text.size() - rest.size());
}
