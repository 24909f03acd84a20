#pragma once

#include <string>

/// Kills a game `times` times, at random moments while it claims rewards and opens chests, and reads the save after
/// each. Returns a text that says what was lost or saved only in part; empty when nothing was.
std::string KillWhileGranting(int times);
