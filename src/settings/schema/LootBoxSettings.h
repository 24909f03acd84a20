#pragma once

#include <string>
#include <vector>

#include "settings/schema/GearType.h"
#include "settings/schema/RangeProperty.h"

struct LootBoxGearRange {
    float percent = 0;
    GearQuality quality = GearQuality::Common;
    RangeProperty countRange;
    FIELDS(LootBoxGearRange, percent, quality, countRange)
};

struct LootBoxReceiptsRange {
    float percent = 0;
    GearType gearType = GearType::Hat;
    FIELDS(LootBoxReceiptsRange, percent, gearType)
};

/// Instead of its own content, the box holds `count` boxes of another kind.
struct OverrideContentLink {
    std::string lootboxId;
    int count = 0;
    FIELDS(OverrideContentLink, lootboxId, count)
};

struct LootBoxSettings {
    std::string name;
    std::string root;  ///< loot boxes with the same `root` look alike and are counted together
    int maxLevel = 0;  ///< the box is offered until the player has reached this section of the campaign
    float priceKeys = 0, priceGems = 0;
    RangeProperty coins, gems, energy;
    float partsCharactersCount = 0;
    RangeProperty characterRange;
    std::vector<LootBoxGearRange> gearRanges;
    int gearAmount = 0;
    RangeProperty receiptsAmount;
    OverrideContentLink overrideContentLink;
    std::vector<LootBoxReceiptsRange> receiptsRange;
    GearQuality fallbackGearQuality = GearQuality::Common;
    std::vector<std::string> excludedHeroes;
    FIELDS(LootBoxSettings, name, root, maxLevel, priceKeys, priceGems, coins, gems, energy, partsCharactersCount,
           characterRange, gearRanges, gearAmount, receiptsAmount, overrideContentLink, receiptsRange,
           fallbackGearQuality, excludedHeroes)
};

struct LootBoxFixedPart {
    std::string character;
    int count = 0;
    FIELDS(LootBoxFixedPart, character, count)
};

struct LootBoxFixedGear {
    std::string gearId;
    GearQuality quality = GearQuality::Common;
    FIELDS(LootBoxFixedGear, gearId, quality)
};

struct LootBoxFixedReceipt {
    GearType gearType = GearType::Hat;
    int count = 0;
    FIELDS(LootBoxFixedReceipt, gearType, count)
};

/// The fixed content of one of the first boxes with this `root` that a player opens. `index` counts these boxes from 0.
struct FixedLootBoxSettings {
    int index = 0;
    std::string root;
    int coins = 0, gems = 0, energy = 0;
    std::vector<LootBoxFixedPart> parts;
    std::vector<LootBoxFixedGear> gear;
    std::vector<LootBoxFixedReceipt> receipts;
    FIELDS(FixedLootBoxSettings, index, root, coins, gems, energy, parts, gear, receipts)
};
