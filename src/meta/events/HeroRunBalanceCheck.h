#pragma once

#include <string>
#include <vector>

class GameSettings;
enum class CharacterQuality;

/// Finds errors in the balance of the hero run event.
struct HeroRunBalanceCheck {
    /// The heroes with this quality, from which one is drawn at random.
    static std::vector<std::string> HeroesOf(const GameSettings&, CharacterQuality);
    /// The name of the first setting without which the event can't exist. Empty when there is everything.
    static std::string WhatIsLacking(const GameSettings&);
    /// All other errors, each with its file and entry.
    static std::vector<std::string> FaultsIn(const GameSettings&);
};
