#pragma once

#include <string>

/// The name of the player's next goal after all worlds are won and all their rewards are taken: the hard worlds, then
/// the hero run.
std::string GoalAfterAllWorlds();
