#pragma once

#include <iterator>

#include "engine/Engine.h"
#include "engine/base/Random.h"

/// Returns a random element, each with the same probability. `choices` must not be empty.
auto& AnyOf(auto& choices, Random& random = Engine::Random()) {
    return choices[std::size_t(random.Range(0, int(std::size(choices))))];
}
