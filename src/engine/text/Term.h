#pragma once

#include <string>

#include "engine/data/Type.h"

/// A field with the name of a term. If no language has this term, an error is logged when the content is loaded.
struct Term {
    std::string key;
};

template <>
struct Describe<Term> {
    static Type Make();
};
