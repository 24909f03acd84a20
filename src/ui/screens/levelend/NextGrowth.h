#pragma once

#include <optional>
#include <string>

#include "state/gear/GearSlot.h"

enum class MenuTab;
struct LevelCompleteData;

/// The next thing that makes the player stronger, as a sentence, and where in the menu he gets it.
struct NextGrowth {
    std::string text;
    MenuTab tab;
    std::string hero = {};  ///< the hero whose row in the list has the button for it; empty if it isn't in the list
    GearSlotName slot = GearSlotName::Default;  ///< the slot whose gear can be upgraded; Default if it isn't about gear
};

/// A hero of the player's who is clearly stronger than the one who has lost. Otherwise the first of these that he can
/// pay for, counting what this battle gives him: a new hero whose quality is no lower; a rank or a level for the hero
/// who has lost; levels that make another of his heroes clearly stronger than that one; an upgrade of worn gear. If
/// there is none, what the hero's next level or rank still lacks. Nothing for a hero who has reached everything.
std::optional<NextGrowth> FindNextGrowth(const LevelCompleteData&);
