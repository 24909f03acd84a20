#pragma once

#include <string>

#include "engine/data/Type.h"

/// A name and what goes with it.
struct Property {
    std::string name, value;
    FIELDS(Property, name, value)
};
