#pragma once

#include "core/pools/PoolPreset.h"

/// The enemies and pools of battles whose content is packaged with the game.
class WithoutBundlesData : public Asset {
public:
    struct WorldPool {
        std::string name;  ///< the name of the level that uses the pool
        std::shared_ptr<PoolPreset> poolPreset;
        FIELDS(WorldPool, name, poolPreset)
    };
    /// The enemies that debug tools offer; if the file lists none, all enemies of the content.
    std::vector<std::string> enemies;
    std::vector<std::shared_ptr<PoolPreset>> sharedPool;  ///< the pools that every level uses
    std::vector<WorldPool> worldPools;

    void OnLoad() override {
        if (enemies.empty()) enemies = Engine::Assets().NamesOf("EnemyDesignerData");
    }

    FIELDS(WithoutBundlesData, enemies, sharedPool, worldPools)
};
