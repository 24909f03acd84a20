#pragma once

#include <memory>

#include "engine/Engine.h"

/// Returns the running engine's only instance of T, for state that must not survive a restart of the game. It is
/// created at its first use and destroyed with the engine.
template <class T>
T& EngineLocal() {
    static std::unique_ptr<T> one;
    if (!one) {
        one = std::make_unique<T>();
        Engine::Ending().Subscribe([] { one.reset(); });
    }
    return *one;
}
