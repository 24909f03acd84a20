#pragma once

#include <string>

/// Kills a game at random moments while it plays and syncs, over a line that breaks now and then; another device of the
/// player goes on meanwhile. Says what was lost, is there twice or is only half there; nothing when all is well.
std::string KillWhileSyncing(int times);
