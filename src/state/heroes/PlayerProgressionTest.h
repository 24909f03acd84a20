#pragma once

#include <string>

/// For developers: logs the heroes' progress.
class PlayerProgressionTest {
public:
    static void LogHeroes();
    static void LogHero(const std::string& name);
    // These functions spend the player's resources. `index` is the hero's place in the balance.
    static void LevelUpIntent(int index);
    static void RatingUpIntent(int index);
};
