#pragma once

#include <string>

/// Statistics about one section of the current battle.
struct SectionStatData {
    std::string name;
    int monstersInLevelCount = 0, monstersKilledCount = 0;
    double duration = 0;  ///< in whole seconds
    float healthsRemaining = 0;
    int sectionHealthLost = 0, sectionHealthEarned = 0;
    int revivesCount = 0, adRevivesCount = 0, gemRevivesCount = 0;
};
