#pragma once

#include <string>

/// Kills a game `times` times, at random moments while it claims, re-rolls and revives in a hero run, and reads the
/// save after each. Returns a text that says what was lost or saved only in part; empty when nothing was.
std::string KillInHeroRun(int times);
