#pragma once

#include <string>

/// Kills a game `times` times, at random moments while it saves as fast as it can, and starts it again after each.
/// Returns a text that says what was lost; empty when nothing was.
std::string KillWhileSaving(int times);
