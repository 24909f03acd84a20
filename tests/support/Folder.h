/*
 * Gives a test a place on disk that lasts as long as the object.
 */
#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>

/// A temporary folder. The destructor deletes it.
class Folder {
public:
    Folder() {
        std::string name = (std::filesystem::temp_directory_path() / "arena-XXXXXX").string();
        // mkdtemp replaces the six X in `name` itself, so it needs a writable text.
        path = mkdtemp(name.data());
    }
    // A copy's destructor would delete the folder while the original still uses it.
    Folder(const Folder&) = delete;
    ~Folder() { std::filesystem::remove_all(path); }

    const Folder& Write(const std::filesystem::path& name, std::string_view text) const {
        std::filesystem::create_directories((path / name).parent_path());
        std::ofstream(path / name, std::ios::binary) << text;
        return *this;
    }
    std::filesystem::path path;
};
