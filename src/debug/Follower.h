#pragma once

/// Adds the script command `follow`, which obeys the tutorials: it taps what they point at and closes the popups in
/// between, until no tutorial runs or a battle begins. `follow 2` stops at the third thing to tap, while its message is
/// shown.
void AddFollowCommand();
