#pragma once

#include <string>

#include "engine/data/Type.h"

/// A sound as content names it. The name is checked when it is read; an empty one is no sound.
struct SoundEvent {
    std::string name;
    explicit operator bool() const { return !name.empty(); }
};

template <>
struct Describe<SoundEvent> {
    static Type Make();
};
