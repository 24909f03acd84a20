#pragma once

/// Adds the script command `monkey 60`, which tests the game at random for so many seconds: it taps, drags, presses
/// keys, fights, leaves the game and returns, changes the clock and restarts the game. `--seed` makes it repeatable.
/// What was tapped least is tapped first. Now and then, and at the end, it must find the way back to the menu. The
/// script fails at the first error that Watch.h describes, with the last actions in its message. The commands `fight`
/// and `timeserver` must exist.
void AddMonkeyCommand();
