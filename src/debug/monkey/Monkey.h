#pragma once

/// Adds the script command `monkey 60`, which tests the game at random for so many seconds: it taps, drags, presses
/// keys, fights, leaves the game and returns, changes the clock and restarts the game. It prefers what was tapped
/// least. Now and then, and at the end, it must find the way back to the menu. The option `--seed` makes a run
/// repeatable. The script fails at the first error that Watch.h describes, and its message lists the last actions. The
/// script commands `fight` and `timeserver` must exist.
void AddMonkeyCommand();
