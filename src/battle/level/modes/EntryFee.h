#pragma once

/// The player has paid this energy for the battle that opens next. If its scene loads and its map then can't be set up,
/// he gets it back; whoever he paid is gone by then.
void InsureEntryFee(int energy);
