#pragma once

#include <string>

/// Kills a game `times` times, at random moments while it plays and syncs over a connection that breaks now and then.
/// Another device of the player goes on meanwhile. Returns a text that says what was lost, doubled or saved only in
/// part; empty when nothing was.
std::string KillWhileSyncing(int times);
