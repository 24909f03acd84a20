#pragma once

#include "engine/base/Log.h"

/// Does work whose failure must not stop its caller: what it throws is logged. `whose` names the work in the log: a few
/// words, or an object whose `Describe()` is called only then.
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
