#pragma once

struct Character;
struct HeroData;

/// These functions convert saves from the time before heroes had ranks. Such saves have only levels, each of which is
/// worth three of the present levels.

/// In a save without ranks: whether the player has levelled up the hero or collected parts.
bool HasBeenPlayed(const HeroData&);
/// Converts the old level, and gives the hero the rank that the new level requires.
void GiveRank(HeroData&, const Character&);
