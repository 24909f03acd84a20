#pragma once

#include <string>

/// For developers: writes into the log where a hero stands.
class PlayerProgressionTest {
public:
    static void LogHeroes();
    static void LogHero(const std::string& name);
    // These pay for real. The index is the hero's place in the balance.
    static void LevelUpIntent(int index);
    static void RatingUpIntent(int index);
};
