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
    std::vector<std::string> enemies;  ///< all enemies if the file lists none; only debug tools use this
    std::vector<std::shared_ptr<PoolPreset>> sharedPool;  ///< for every level
    std::vector<WorldPool> worldPools;

    void OnLoad() override {
        if (enemies.empty()) enemies = Engine::Assets().NamesOf("EnemyDesignerData");
    }

    FIELDS(WithoutBundlesData, enemies, sharedPool, worldPools)
};
