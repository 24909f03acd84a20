/*
 * Converts amounts into gems by fixed rates, for example 100 coins into 4 gems and 4 energy into
 * 10. Chests are priced by their names instead.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Number.h"

/// What amounts of coins, keys, energy and other things are worth in gems.
struct CurrencyConverter {
    static int CoinsToGems(int count) { return ToInt(float(count) * 0.04f); }
    static int KeysToGems(int count) { return ToInt(float(count) * 0.375f); }
    static int EnergyToGems(int count) { return ToInt(count * 2.5); }
    static int PiecesToGems(int count) { return ToInt(float(count) * 2.3529413f); }
    static int MinutesToGems(int count) { return ToInt(float(count) * 0.2777778f); }
    static int ChestsToGems(std::string_view lootBoxName) {
        // "X10" is tested first, so a name that also contains "Simple" still gives 7500. A name
        // with neither gives 750.
        if (lootBoxName.find("X10") != lootBoxName.npos) return 7500;
        return lootBoxName.find("Simple") != lootBoxName.npos ? 150 : 750;
    }
    static int ChestsToGems(const std::vector<std::string>& lootBoxNames) {
        int sum = 0;
        // Repeated names count each time: two "Simple" chests give 300.
        for (auto& name : lootBoxNames) sum += ChestsToGems(name);
        return sum;
    }
};
