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

    /// Returns the file of the game's own font, or of a similar one if that isn't installed. Throws an Error if the
    /// device has no font at all.
    const std::string& Main();
    /// Returns the font that contains this character and is most similar to the main font.
    const std::string& With(char32_t character);

private:
    std::string Match(char32_t character);
    void* config;
    std::map<char32_t, std::string> found;  // files by character; 0: the main font
};
