#pragma once

#include <string>

/// Kills a game so many times, at random moments while it claims, re-rolls and revives in a hero run, and reads its
/// save after each. Says what was lost or only half there, or nothing.
std::string KillInHeroRun(int times);
