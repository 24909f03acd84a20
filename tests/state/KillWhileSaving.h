#pragma once

#include <string>

/// Kills a game so many times, at random moments while it saves as fast as it can, and starts it again after each.
/// Says what was lost, or nothing.
std::string KillWhileSaving(int times);
