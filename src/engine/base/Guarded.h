#pragma once

#include "engine/base/Log.h"

/// Calls `work`, and logs what it throws instead of passing it on to the caller. `whose` names the work in the log. It
/// is a text, or an object whose `Describe()` is only called after an error.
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
