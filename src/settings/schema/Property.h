#pragma once

#include <string>

#include "engine/data/Type.h"

/// A name and its value.
struct Property {
    std::string name, value;
    FIELDS(Property, name, value)
};
