#pragma once

#include "settings/catalogue/Ability.h"

/// What the squad road is played for.
class MinigamesSettings : public Asset {
public:
    std::vector<std::shared_ptr<Ability>> RozizuzuZizizodRewards;  ///< one for each level

    /// The last one serves all levels that have none; nullptr when there is none at all.
    std::shared_ptr<Ability> RewardFor(int levelIndex) const {
        auto& all = RozizuzuZizizodRewards;
        if (levelIndex >= 0 && levelIndex < std::ssize(all) && all[std::size_t(levelIndex)])
            return all[std::size_t(levelIndex)];
        return all.empty() ? nullptr : all.back();
    }

    FIELDS(MinigamesSettings, RozizuzuZizizodRewards)
};
