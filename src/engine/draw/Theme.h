#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/draw/Colour.h"

class Assets;

/// The game's colours by name, all from the content's "theme.yaml".
class Theme {
public:
    explicit Theme(const Assets&);

    /// Throws an Error when there is none of that name.
    Colour operator[](std::string_view name) const;

    /// Every outline; towards the light; away from it.
    Colour ink{0, 0, 0}, light{1, 1, 1}, shade{0, 0, 0};

private:
    std::map<std::string, Colour, std::less<>> colours;
};
