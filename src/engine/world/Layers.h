#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

/// The names of the objects' layers, for collisions and queries. There are at most 32, which "game.yaml" lists.
class Layers {
public:
    static void Set(std::vector<std::string> names);
    /// Returns the number of a layer. Throws if there is no layer of this name.
    static int Named(std::string_view name);
    static std::string_view NameOf(int layer);
    static unsigned Mask(std::initializer_list<std::string_view> names);
};
