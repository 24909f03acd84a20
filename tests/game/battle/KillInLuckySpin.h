#pragma once

#include <string>

/// Kills a game so many times, at random moments of its spins on both wheels, and reads its save after each. Says what
/// was lost or only half there, or nothing.
std::string KillInLuckySpin(int times);
