#pragma once

#include <map>
#include <string>
#include <string_view>

/// Finds font files on this device.
class FontFiles {
public:
    FontFiles();
    ~FontFiles();
    FontFiles(const FontFiles&) = delete;
    FontFiles& operator=(const FontFiles&) = delete;

    /// The file of the game's own font. Throws an Error when the device has no font at all.
    const std::string& Main();
    /// The font that has this character and is most like the main one.
    const std::string& With(char32_t character);

private:
    std::string Match(char32_t character);
    void* config;
    std::map<char32_t, std::string> found;  // by character; 0: the main font
};
