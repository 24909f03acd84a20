#pragma once

#include <string>

#include "engine/data/Type.h"

/// A field that names a term. Content that names one which no language has is told so when it loads.
struct Term {
    std::string key;
};

template <>
struct Describe<Term> {
    static Type Make();
};
