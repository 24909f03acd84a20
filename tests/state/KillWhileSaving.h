#pragma once

#include <string>

/// Starts a game and kills it at a random moment, `times` times, while it saves as fast as possible. Returns a text
/// that describes what was lost. If everything is right, it is empty.
std::string KillWhileSaving(int times);
