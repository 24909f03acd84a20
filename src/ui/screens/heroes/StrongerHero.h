#pragma once

#include <string>

/// The player's strongest hero, if `hero` is clearly weaker. Empty otherwise.
std::string StrongerHeroThan(const std::string& hero);
/// "Mira is stronger now!"
std::string WordsAboutStronger(const std::string& hero);
/// "Mira is stronger than Finn", for a place where the player looks at Finn.
std::string WordsAboutStronger(const std::string& hero, const std::string& weaker);
