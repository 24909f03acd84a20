#pragma once

#include <string>

/// What happened in one section of the running battle.
struct SectionStatData {
    std::string name;
    int monstersInLevelCount = 0, monstersKilledCount = 0;
    double duration = 0;  ///< whole seconds
    float healthsRemaining = 0;
    int sectionHealthLost = 0, sectionHealthEarned = 0;
    int revivesCount = 0, adRevivesCount = 0, gemRevivesCount = 0;
};
