#pragma once

#include <string>

#include "engine/data/Type.h"

/// A field with the name of a term. When the content is loaded, an error is logged if the term has a text neither in
/// the player's language nor in the first language of "game.yaml".
struct Term {
    std::string key;
};

template <>
struct Describe<Term> {
    static Type Make();
};
