#pragma once

/// To be called when the player has paid energy for the next battle. Returns the energy to him if the battle's scene is
/// loaded, but its map can't be set up. The code that took the energy can't do that, since its scene is closed by then.
void InsureEntryFee(int energy);
