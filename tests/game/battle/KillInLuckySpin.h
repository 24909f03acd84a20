#pragma once

#include <string>

/// Starts a game and kills it at a random moment of a lucky spin, `times` times, and reads the save after each. Returns
/// a text that describes what was lost or saved only partly. If everything is right, it is empty.
std::string KillInLuckySpin(int times);
