#pragma once

#include <string>

#include "engine/data/Type.h"

/// A field with the name of a term. An error is logged when the content is loaded if the term has no text in the
/// player's language or the first one.
struct Term {
    std::string key;
};

template <>
struct Describe<Term> {
    static Type Make();
};
