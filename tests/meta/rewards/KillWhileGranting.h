#pragma once

#include <string>

/// Kills a game so many times, at random moments while it claims rewards and opens chests, and reads its save after
/// each. Says what was lost or only half there, or nothing.
std::string KillWhileGranting(int times);
