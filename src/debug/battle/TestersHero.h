#pragma once

#include "engine/flow/Routine.h"

class Player;

/// The hero of the battle; nullptr outside of one, and while its map is being built.
Player* TestersHero();

/// Puts him just behind the exit, as if he had walked through: the battle goes on by exactly one section, unless this
/// is its last.
Routine CarryHeroToNextSection();
