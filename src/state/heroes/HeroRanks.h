#pragma once

struct Character;
struct HeroData;

/// Saves from before heroes had ranks know only levels: one of those is three of today's.

/// Whether the player has levelled up the hero or collected parts, in a save without ranks.
bool HasBeenPlayed(const HeroData&);
/// Converts the level, and gives the hero the rank that it needs.
void GiveRank(HeroData&, const Character&);
