#pragma once

#include <string>

/// Starts a game and kills it at a random moment, `times` times, while it plays and syncs. Sometimes the connection
/// breaks. Meanwhile, another device of the same player continues to play. Returns a text that describes what was lost,
/// doubled or saved only partly. If everything is right, it is empty.
std::string KillWhileSyncing(int times);
