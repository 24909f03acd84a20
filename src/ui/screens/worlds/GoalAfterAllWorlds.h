#pragma once

#include <string>

/// What the player can do next when he has taken the rewards of all worlds.
enum class GoalAfterAllWorlds { BeatTheBoss, HardWorlds, HeroRun };

/// The last boss if the player hasn't beaten him yet, then the hard worlds, then the hero run.
GoalAfterAllWorlds FindGoalAfterAllWorlds();
std::string NameOfGoalAfterAllWorlds();
