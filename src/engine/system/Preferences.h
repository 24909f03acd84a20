#pragma once

#include <filesystem>
#include <string>
#include <string_view>

class Files;

/// Small values that are saved on this device. Each has a key, which may contain any characters, and its own file.
class Preferences {
public:
    explicit Preferences(Files& files) : files(files) {}

    std::filesystem::path Path(std::string_view key) const;
    bool Has(std::string_view key) const;
    std::string Text(std::string_view key, std::string_view otherwise = {}) const;
    int Int(std::string_view key, int otherwise = 0) const;
    float Float(std::string_view key, float otherwise = 0) const;

    /// Saves a value; it is on the disk when the function returns. Throws if the disk refuses, and the old value stays.
    void Set(std::string_view key, std::string_view text);
    void Set(std::string_view key, int number);
    void Set(std::string_view key, float number);
    void Delete(std::string_view key);
    void DeleteAll();

private:
    Files& files;
};
