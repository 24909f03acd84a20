#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/draw/Colour.h"

class Assets;

/// The game's colours and sizes by their names, read from the content's "theme.yaml".
class Theme {
public:
    explicit Theme(const Assets&);

    /// Throws an Error if the theme has no colour of this name.
    Colour operator[](std::string_view name) const;
    /// Returns a text size, radius or gap, which scenes write as "$body". Empty if the theme has none of this name.
    std::optional<float> Measure(std::string_view name) const;

    /// The colours of all outlines, of lit sides, and of shaded sides.
    Colour ink{0, 0, 0}, light{1, 1, 1}, shade{0, 0, 0};

private:
    std::map<std::string, Colour, std::less<>> colours;
    std::map<std::string, float, std::less<>> measures;
};
