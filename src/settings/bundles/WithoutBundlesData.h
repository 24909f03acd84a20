#pragma once

#include "core/pools/PoolPreset.h"

/// What battles need ready, beside their scenes.
class WithoutBundlesData : public Asset {
public:
    struct WorldPool {
        std::string name;  ///< of the level
        std::shared_ptr<PoolPreset> poolPreset;
        FIELDS(WorldPool, name, poolPreset)
    };
    std::vector<std::string> enemies;                     ///< by name: only a tester needs all of them read
    std::vector<std::shared_ptr<PoolPreset>> sharedPool;  ///< for every level
    std::vector<WorldPool> worldPools;
    FIELDS(WithoutBundlesData, enemies, sharedPool, worldPools)
};
