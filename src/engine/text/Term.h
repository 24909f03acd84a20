#pragma once

#include <string>

#include "engine/data/Type.h"

/// A field that names a term. When no language has the term, that is reported as the content loads.
struct Term {
    std::string key;
};

template <>
struct Describe<Term> {
    static Type Make();
};
