#pragma once

#include "engine/base/Log.h"

/// Does work whose failure must not stop its caller: what it throws is logged. `whose` is a few words, or something
/// that can `Describe()` itself and is asked only then.
template <class Whose, class Work>
void Guarded(const Whose& whose, Work&& work) {
    try {
        work();
    } catch (...) {
        if constexpr (requires { whose.Describe(); })
            Log::Caught(whose.Describe());
        else
            Log::Caught(whose);
    }
}
