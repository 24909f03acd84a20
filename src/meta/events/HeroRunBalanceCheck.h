#pragma once

#include <string>
#include <vector>

class GameSettings;
enum class CharacterQuality;

/// Finds errors in the balance of the hero run.
struct HeroRunBalanceCheck {
    /// The heroes that can be drawn for a slot of that quality.
    static std::vector<std::string> HeroesOf(const GameSettings&, CharacterQuality);
    /// What is missing for the event to exist at all; empty when nothing is.
    static std::string WhatIsLacking(const GameSettings&);
    /// Other errors, each with its file and entry.
    static std::vector<std::string> FaultsIn(const GameSettings&);
};
