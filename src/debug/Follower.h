#pragma once

/// Teaches scripts to be led: `follow` taps what the hole in the shade shows, and taps its way out of the popups
/// between, until no tutorial plays or a battle begins. `follow 2` stops at the third hole, with its words on show.
void TeachScriptsToFollow();
