#pragma once

#include <string>

struct LevelCompleteData;

/// What a defeated player can reach next, as a sentence. If he was near the boss or came farther than ever, it tells
/// how much of the boss's health or how many stages were left; else it names the first stage that he has never reached.
std::string NearGoal(const LevelCompleteData&);
