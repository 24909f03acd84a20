#pragma once

#include <string>

/// Kills a game `times` times, at random moments while it plays and syncs over a connection that breaks now and then.
/// Another device of the player goes on meanwhile. Returns a text that says what was lost, doubled or saved only in
/// part; empty when nothing was.
///
/// Only for the benchmarks: it forks beside the server's threads, and the address sanitizer's allocator, which the
/// tests are built with, can stay locked in the new process.
std::string KillWhileSyncing(int times);
