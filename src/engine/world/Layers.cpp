/*
 * Keeps the names of the layers. A layer's number is its place in the list, so masks made before
 * Set() may mean other layers afterwards.
 */
#include "engine/world/Layers.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Error.h"

static std::vector<std::string> layers{"Default"};

void Layers::Set(std::vector<std::string> names) {
    layers = std::move(names);
}

int Layers::Named(std::string_view name) {
    auto found = std::find(layers.begin(), layers.end(), name);
    if (found == layers.end()) throw Error(fmt::format("there is no layer \"{}\"", name));
    return int(found - layers.begin());
}

std::string_view Layers::NameOf(int layer) {
    return layer >= 0 && layer < int(layers.size()) ? std::string_view(layers[std::size_t(layer)]) : "";
}

// Names at places 0 and 2 give 1 | 4 = 5. An unknown name throws.
unsigned Layers::Mask(std::initializer_list<std::string_view> names) {
    unsigned mask = 0;
    for (auto name : names) mask |= 1u << Named(name);
    return mask;
}
