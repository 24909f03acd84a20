#pragma once

#include "engine/flow/Routine.h"

class Player;

/// The hero of the running battle; nullptr outside a battle, and while its map is being built.
Player* TestersHero();

/// Places the hero just behind the exit, as if it had been walked through: the battle goes on in the next section,
/// unless this is the last.
Routine CarryHeroToNextSection();
