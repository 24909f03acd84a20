#pragma once

#include "settings/catalogue/Ability.h"

/// The rewards of the squad road, a mini-game.
class MinigamesSettings : public Asset {
public:
    std::vector<std::shared_ptr<Ability>> RozizuzuZizizodRewards;  ///< one reward for each level

    /// The reward for a level. A level without one gets the last of the list; nullptr when the list is empty.
    std::shared_ptr<Ability> RewardFor(int levelIndex) const {
        auto& all = RozizuzuZizizodRewards;
        if (levelIndex >= 0 && levelIndex < std::ssize(all) && all[std::size_t(levelIndex)])
            return all[std::size_t(levelIndex)];
        return all.empty() ? nullptr : all.back();
    }

    FIELDS(MinigamesSettings, RozizuzuZizizodRewards)
};
