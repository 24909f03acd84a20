/*
 * Holds one row of enemy balance as plain data, with its numeric stats as OptionalFloatVariable
 * instead of plain floats.
 */
#pragma once

#include <string>
#include <vector>

#include "core/variables/OptionalFloatVariable.h"
#include "settings/schema/Property.h"
#include "settings/schema/Rgba.h"

/// The stats of one kind of enemy at one level.
struct EnemyData {
    std::string name;
    int level = 0;
    std::string model, ability, abilityOnDie, ai;
    OptionalFloatVariable scale, mass;
    Rgba color;
    std::vector<Property> materials;
    OptionalFloatVariable health, damage, movementSpeed, attackSpeed, coinsReward, keysReward, missChance;
    // A text, not a bool, so code that uses it has to interpret the string. It is empty by
    // default.
    std::string isBoss;
    FIELDS(EnemyData, name, level, model, ability, abilityOnDie, ai, scale, mass, color, materials, health, damage,
           movementSpeed, attackSpeed, coinsReward, keysReward, missChance, isBoss)
};
