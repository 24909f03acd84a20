#pragma once

struct Character;
struct HeroData;

/// For saves from before heroes had ranks. They have only levels, and one old level is three new ones.

/// Whether the player has levelled up the hero or collected parts, in a save without ranks.
bool HasBeenPlayed(const HeroData&);
/// Converts the old level, and gives the hero the rank that the new level requires.
void GiveRank(HeroData&, const Character&);
