#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/draw/Colour.h"

class Assets;

/// The game's colours and measures by name, all from the content's "theme.yaml".
class Theme {
public:
    explicit Theme(const Assets&);

    /// Throws an Error when there is none of that name.
    Colour operator[](std::string_view name) const;
    /// A text size, radius or gap, which scenes write as "$body". Nothing when there is none of that name.
    std::optional<float> Measure(std::string_view name) const;

    /// Colours of all outlines, of lit sides, and of shaded sides.
    Colour ink{0, 0, 0}, light{1, 1, 1}, shade{0, 0, 0};

private:
    std::map<std::string, Colour, std::less<>> colours;
    std::map<std::string, float, std::less<>> measures;
};
