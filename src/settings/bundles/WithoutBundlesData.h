#pragma once

#include "core/pools/PoolPreset.h"

/// The enemies and pools of battles whose content is packaged with the game.
class WithoutBundlesData : public Asset {
public:
    struct WorldPool {
        std::string name;  ///< the level's name
        std::shared_ptr<PoolPreset> poolPreset;
        FIELDS(WorldPool, name, poolPreset)
    };
    std::vector<std::string> enemies;                     ///< only names: just testers load all of them
    std::vector<std::shared_ptr<PoolPreset>> sharedPool;  ///< for every level
    std::vector<WorldPool> worldPools;
    FIELDS(WithoutBundlesData, enemies, sharedPool, worldPools)
};
