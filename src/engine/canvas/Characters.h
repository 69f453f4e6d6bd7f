#pragma once
/// Texts are stored in UTF-8, and cut and counted in characters, never in bytes. A broken byte counts as a character.

#include <cstddef>
#include <string>
#include <string_view>

std::size_t characterCount(std::string_view text);

/// The text's beginning, at most so many characters of it.
std::string_view firstCharacters(std::string_view text, std::size_t count);

/// Cuts the first character off the text; an empty text gives an empty one.
std::string_view takeCharacter(std::string_view& text);
