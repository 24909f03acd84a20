#pragma once

#include <string>

/// Starts a game and kills it at a random moment, `times` times, while it claims rewards, and draws and revives heroes
/// of a hero run event. Reads the save after each. Returns a text that describes what was lost or saved only partly. If
/// everything is right, it is empty.
std::string KillInHeroRun(int times);
