#pragma once

#include "engine/world/Template.h"

/// Templates whose copies are made in advance, and how many of each.
class PoolPreset : public Asset {
public:
    std::vector<std::shared_ptr<Template>> objects;
    int minPoolSize = 5;
    FIELDS(PoolPreset, objects, minPoolSize)
};
