#pragma once
#include <filesystem>
#include <fstream>
#include <string>

#include <stdlib.h>

/// A folder of a test's own, gone after it.
class Folder {
public:
    Folder() {
        std::string name = std::filesystem::temp_directory_path() / "game-XXXXXX";
        path = mkdtemp(name.data());
    }
    Folder(const Folder&) = delete;
    ~Folder() { std::filesystem::remove_all(path); }

    void write(const std::string& file, std::string_view text) const {
        std::filesystem::create_directories((path / file).parent_path());
        std::ofstream(path / file) << text;
    }

    std::filesystem::path path;
};
