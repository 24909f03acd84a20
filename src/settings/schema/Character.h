#pragma once

#include <string>
#include <vector>

#include "engine/data/Type.h"

enum class CharacterQuality { Normal, Great, Rare, Epic, Legendary };
NAMES(CharacterQuality, Normal, Great, Rare, Epic, Legendary)

/// A hero's stats at one level.
struct CharacterLevel {
    float health = 0, damage = 0, criticalMultiplicator = 0, criticalPercent = 0, missPercent = 0;
    float expTolevelUp = 0;  ///< coins to reach this level from the one before
    int ratingNeeded = 0;
    float weight = 0, speed = 0, attackSpeed = 0, attackAnimationSpeed = 0;
    FIELDS(CharacterLevel, health, damage, criticalMultiplicator, criticalPercent, missPercent, expTolevelUp,
           ratingNeeded, weight, speed, attackSpeed, attackAnimationSpeed)
};

/// What a hero's rank unlocks, and the price of the next rank.
struct CharacterRating {
    int ratingIndex = 0;
    int magicParts = 0;
    std::string ability;
    int coinsToLevelUp = 0;
    FIELDS(CharacterRating, ratingIndex, magicParts, ability, coinsToLevelUp)
};

/// The stats of one hero, beginning with level 1 and rank 0.
struct Character {
    std::string name;
    std::vector<CharacterLevel> levels;
    std::vector<CharacterRating> ratings;
    FIELDS(Character, name, levels, ratings)
};

struct CharacterQualityWeight {
    CharacterQuality quality = CharacterQuality::Normal;
    float weight = 0;
    FIELDS(CharacterQualityWeight, quality, weight)
};
