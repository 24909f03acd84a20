#pragma once

#include <string>
#include <vector>

/// For developers: logs the heroes' progress.
class PlayerProgressionTest {
public:
    static void LogHeroes();
    static void LogHero(const std::string& name);
    static std::string FormatElems(const std::vector<std::string>& values);  ///< puts each into a line of its own
    // These functions spend the player's resources. `index` is the hero's place in the balance.
    static void LevelUpIntent(int index);
    static void RatingUpIntent(int index);
};
