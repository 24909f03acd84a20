#pragma once

#include <iterator>

#include "engine/Engine.h"
#include "engine/base/Random.h"

/// A random one of the choices, each equally likely, by the game's random numbers. There must be at least one.
auto& AnyOf(auto& choices) {
    return choices[std::size_t(Engine::Random().Range(0, int(std::size(choices))))];
}
