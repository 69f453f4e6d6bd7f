#pragma once
#include <string>

/// Compares what blows show with what they hurt: of all heroes with each weapon to both sides, their pets, the troops,
/// and the bosses in both halves of their fights. Where a blade cuts through somebody who feels nothing, or somebody is
/// hit by nothing that can be seen, it is a fault. Fatal skills fill the whole picture, and are left out.
void compareBlows(const std::string& of); ///< only of those with this in their name
