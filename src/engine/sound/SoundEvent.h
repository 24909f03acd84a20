#pragma once

#include <string>

#include "engine/data/Type.h"

/// The name of a sound in content. It is checked when the content is read. If it is empty, nothing is played.
struct SoundEvent {
    std::string name;
    explicit operator bool() const { return !name.empty(); }
};

template <>
struct Describe<SoundEvent> {
    static Type Make();
};
