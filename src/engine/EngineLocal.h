#pragma once

#include <memory>

#include "engine/Engine.h"

/// The one T of this run: created on first use and destroyed with the engine, so that the next run starts anew.
template <class T>
T& EngineLocal() {
    static std::unique_ptr<T> one;
    if (!one) {
        one = std::make_unique<T>();
        Engine::Ending().Subscribe([] { one.reset(); });
    }
    return *one;
}
