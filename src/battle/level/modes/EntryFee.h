#pragma once

/// Call this when the player has paid energy for the battle that opens next. He gets it back if the battle's scene
/// loads, but its map can't be set up. The code that took the energy is gone by then.
void InsureEntryFee(int energy);
