#pragma once

#include "engine/flow/Routine.h"

class Player;

/// The hero of the running battle; nullptr outside a battle, and while its map is being built.
Player* TestersHero();

/// Places the hero just behind the exit, as if the hero had walked through it, so that the battle goes on in the next
/// section. Does nothing in the last section.
Routine CarryHeroToNextSection();
