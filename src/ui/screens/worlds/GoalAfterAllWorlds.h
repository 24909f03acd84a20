#pragma once

#include <string>

/// The name of what waits for whoever has won all worlds and taken all their rewards: the hard worlds, then the hero
/// run.
std::string GoalAfterAllWorlds();
