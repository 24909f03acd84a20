#pragma once

#include <string>

struct LevelCompleteData;

/// How near a defeated player came, as a sentence: the health that the boss has left, or the stages before him if there
/// are few; else the player's best stage, else the boss however far.
std::string NearGoal(const LevelCompleteData&);
