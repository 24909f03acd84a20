#pragma once

/// Teaches scripts `monkey 60`: for so many seconds he taps, drags, presses keys, fights, leaves and returns, lets the
/// clock jump and restarts the game, as `--seed` has it. What he hasn't tried yet tempts him most. Now and then, and at
/// his end, he finds his way back to the menu. At the first thing that must never be (Watch.h), the script fails with
/// his last deeds. He needs the words `fight` and `timeserver`.
void TeachScriptsToMonkey();
