#pragma once

#include "engine/base/Number.h"
#include "engine/ui/graphics/Text.h"
#include "state/heroes/PlayerSettingsSync.h"

/// The two numbers for a hero's strength in menus, including the gear that the selected hero wears.
struct ShownStats {
    int health = 0, attack = 0;
    bool operator==(const ShownStats&) const = default;

    static ShownStats Of(const PlayerSettingsSync& hero, const EquipData::Gears& worn) {
        return {ToInt(hero.Health() + float(hero.GetAddStatsValue(worn).hp)),
                ToInt(hero.GetDetailStats(false, worn).attackRating)};
    }
    /// The numbers that two texts show now; 0 for a text that isn't a number.
    static ShownStats In(const Text& health, const Text& attack) {
        return {ToInt(ParseNumber(health.Value()).value_or(0)), ToInt(ParseNumber(attack.Value()).value_or(0))};
    }
};
