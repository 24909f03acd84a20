#pragma once

struct Character;
struct HeroData;

/// Saves from before heroes had ranks know only levels: one of those is three of today's.

/// A hero without a rank whom the player has levelled up or collected parts for.
bool HasBeenPlayed(const HeroData&);
/// Converts the level, and gives the hero the rank that it needs.
void GiveRank(HeroData&, const Character&);
