#pragma once

#include <string>
#include <vector>

class GameSettings;
enum class CharacterQuality;

/// Finds what is wrong in the balance of the hero run.
struct HeroRunBalanceCheck {
    /// Who can be drawn for a slot of that quality.
    static std::vector<std::string> HeroesOf(const GameSettings&, CharacterQuality);
    /// Without which there is no event at all; empty when all that is there.
    static std::string WhatIsLacking(const GameSettings&);
    /// What a player would miss in it, each with its file and entry.
    static std::vector<std::string> FaultsIn(const GameSettings&);
};
