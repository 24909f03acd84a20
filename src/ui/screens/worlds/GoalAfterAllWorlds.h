#pragma once

#include <string>

/// The name of the player's next goal when he has taken the rewards of all worlds: the last boss if he hasn't beaten
/// him yet, then the hard worlds, then the hero run.
std::string GoalAfterAllWorlds();
