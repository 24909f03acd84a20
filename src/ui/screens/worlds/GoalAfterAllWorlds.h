#pragma once

#include <string>

/// What the player can do next when he has taken the rewards of all worlds.
enum class GoalAfterAllWorlds { BeatTheBoss, HardWorlds, HeroRun, StrongerHero };

/// The last boss if the player hasn't beaten him yet, then the hard worlds, then the hero run. While no hero run has
/// prizes for the player, a hero who can grow.
GoalAfterAllWorlds FindGoalAfterAllWorlds();
std::string NameOfGoalAfterAllWorlds();
/// Of the heroes whose next level or rank needs only coins, the one for whom it costs least. Empty if there is none.
std::string HeroWhoCanGrow();
