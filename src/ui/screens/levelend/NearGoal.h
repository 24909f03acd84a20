#pragma once

#include <string>

struct LevelCompleteData;

/// What a defeated player can try for next, as a sentence: the boss when he is near, else the hero's next level if it
/// can be paid, else the player's best stage, else the boss however far.
std::string NearGoal(const LevelCompleteData&);
