#pragma once
#include <cstdint>
#include <filesystem>
#include <vector>

/// A picture in memory: four bytes a pixel, the top row first.
struct Picture {
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;
};

/// Saves it as PNG; the folder is made if need be. Throws when the file can't be written.
void savePicture(const Picture& picture, const std::filesystem::path& file);
