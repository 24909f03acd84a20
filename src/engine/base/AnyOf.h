#pragma once

#include <iterator>

#include "engine/Engine.h"
#include "engine/base/Random.h"

/// One of them by the game's chance, each as likely as the others. There must be one.
auto& AnyOf(auto& choices) {
    return choices[std::size_t(Engine::Random().Range(0, int(std::size(choices))))];
}
