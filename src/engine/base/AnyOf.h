#pragma once

#include <iterator>

#include "engine/Engine.h"
#include "engine/base/Random.h"

/// Returns a random element, each with the same probability. `choices` must not be empty.
auto& AnyOf(auto& choices) {
    return choices[std::size_t(Engine::Random().Range(0, int(std::size(choices))))];
}
