#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

/// The named layers of objects, up to 32, for collisions and searches. The game's content lists them.
class Layers {
public:
    static void Set(std::vector<std::string> names);
    /// Throws when there is none of that name.
    static int Named(std::string_view name);
    static std::string_view NameOf(int layer);
    static unsigned Mask(std::initializer_list<std::string_view> names);
};
