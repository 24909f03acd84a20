#pragma once

#include <map>
#include <string>
#include <string_view>

/// Finds the files of typefaces on this device.
class FontFiles {
public:
    FontFiles();
    ~FontFiles();
    FontFiles(const FontFiles&) = delete;
    FontFiles& operator=(const FontFiles&) = delete;

    /// The game's own typeface. Throws an Error when the device has no font at all.
    const std::string& Main();
    /// One that has this character, as near as can be.
    const std::string& With(char32_t character);

private:
    std::string Match(char32_t character);
    void* config;
    std::map<char32_t, std::string> found;  // 0: the main one
};
