#pragma once

#include "engine/world/Template.h"

/// Which templates have copies ready before anybody asks, and how many of each.
class PoolPreset : public Asset {
public:
    std::vector<std::shared_ptr<Template>> objects;
    int minPoolSize = 5;
    FIELDS(PoolPreset, objects, minPoolSize)
};
