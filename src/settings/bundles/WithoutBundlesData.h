#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "core/pools/PoolPreset.h"

/// What battles need ready, beside their scenes.
class WithoutBundlesData : public Asset {
public:
    struct WorldPool {
        std::string name;  ///< of the level
        std::shared_ptr<PoolPreset> poolPreset;
        FIELDS(WorldPool, name, poolPreset)
    };
    std::vector<std::shared_ptr<EnemyDesignerData>> enemies;  ///< read at the start, so that no battle waits for them
    std::vector<std::shared_ptr<PoolPreset>> sharedPool;      ///< for every level
    std::vector<WorldPool> worldPools;
    FIELDS(WithoutBundlesData, enemies, sharedPool, worldPools)
};
