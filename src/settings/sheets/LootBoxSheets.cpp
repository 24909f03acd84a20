/*
 * Builds loot boxes from sheet rows, both those with random ranges and those with fixed contents.
 * The name of a random box is read first, because the labels of later errors contain it. Compound
 * cells are split into entries and then into parts, and the parts are converted by the shared cell
 * readers. Optional cells that are blank leave the defaults of the box, except that a blank hero
 * range becomes 1 to 1.
 */
#include "settings/sheets/LootBoxSheets.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/base/Number.h"

/// Reads a cell like "80;Rare;1-2": with a chance of 80 percent, one or two rare pieces.
static LootBoxGearRange ParseGearRange(const std::string& label, const std::string& cell) {
    auto parts = Split(cell, ';');
    // Asking for the third part first proves that the two before it exist, so they are used
    // unchecked below.
    auto range = Split(PartOf(parts, 2, label), '-');
    return {ParseFloat(label + " : Percent", parts[0]),
            ParseEnum<GearQuality>(label + " : Quality", parts[1]),
            {ParseFloat(label + " : Min", range[0]), ParseFloat(label + " : Max", PartOf(range, 1, label))}};
}

/// Reads the types of receipts with their chances, "50;Hat,50;Ring", and their number, "1-3".
static void ParseReceipts(const SheetRow& row, LootBoxSettings& box) {
    auto &range = row.Cell("Receipts Range"), &amount = row.Cell("Receipts Amount");
    // Receipts need both cells; if either is empty, the box keeps its defaults.
    if (range.empty() || amount.empty()) return;
    std::string label = box.name + " : Receipts Range";
    auto bounds = Split(amount, '-');
    // Both bounds must be written as whole numbers, even though the range stores floats. A single
    // "2" throws, so a fixed number is written "2-2".
    box.receiptsAmount = {float(ParseInteger("Receipts Amount", bounds[0])),
                          float(ParseInteger("Receipts Amount", PartOf(bounds, 1, "Receipts Amount")))};
    for (auto& entry : Split(range, ',')) {
        auto parts = Split(entry, ';');
        // This stays outside the `try`, so that a bad percentage isn't reported as a bad gear
        // type.
        float percent = ParseFloat(label, parts[0]);
        auto& type = PartOf(parts, 1, label);
        try {
            box.receiptsRange.push_back({percent, ParseEnum<GearType>(label, type)});
        } catch (const Error&) {
            throw Error(fmt::format("Invalid gear type \"{}\" in {}", type, label));
        }
    }
}

// The column names are composed: "Coins" reads "Coins Min" and "Coins Max".
static RangeProperty Bounds(const SheetRow& row, const std::string& box, const std::string& what) {
    return {row.Float(what + " Min", box), row.Float(what + " Max", box)};
}

/// The number of parts for each hero.
static RangeProperty CharacterRange(const SheetRow& row, const std::string& box) {
    // A blank cell means exactly one part. Otherwise both bounds are needed, as in "2-5"; a single
    // number throws here, unlike in `ParseRange`.
    if (row.IsBlank("Range")) return {1, 1};
    auto parts = Split(row.Cell("Range"), '-');
    return {ParseFloat(box + " :Range: Min", parts[0]),
            ParseFloat(box + " :Range: Max", PartOf(parts, 1, box + " :Range: Max"))};
}

LootBoxSettings ParseLootBox(const SheetRow& row) {
    LootBoxSettings box;
    row.Read("Name", box.name);
    row.Read("Root", box.root);
    box.maxLevel = ToInt(row.Float("Max Level", box.name));
    box.priceKeys = row.Float("Price", box.name);
    box.priceGems = row.Float("Price Gems", box.name);
    box.coins = Bounds(row, box.name, "Coins");
    box.gems = Bounds(row, box.name, "Gems");
    box.energy = Bounds(row, box.name, "Energy");
    box.partsCharactersCount = row.Float("Characters", box.name);
    box.characterRange = CharacterRange(row, box.name);
    // The ranges are spread over several columns that share this prefix, so a sheet can add more
    // of them without a change here. Each filled cell adds one range.
    for (auto& [column, cell] : row.cells)
        if (column.starts_with("Equipment Ranges") && !IsBlank(cell))
            box.gearRanges.push_back(ParseGearRange(box.name + " : " + column, cell));
    if (!IsBlank(row.Cell("Equipment Amount"))) box.gearAmount = ToInt(row.Float("Equipment Amount", box.name));
    ParseReceipts(row, box);
    if (auto& link = row.Cell("Override Content Link"); !IsBlank(link)) {
        auto parts = Split(link, ';');
        // The cell holds a name and a number: "BigBox;3" gives "BigBox" and 3.
        box.overrideContentLink = {parts[0], ToInt(ParseFloat(box.name, PartOf(parts, 1, box.name)))};
    }
    if (auto& quality = row.Cell("Fallback Equipment Quality"); !IsBlank(quality))
        box.fallbackGearQuality = ParseEnum<GearQuality>(box.name, quality);
    box.excludedHeroes = SplitFilled(row.Cell("Excluded Heroes"), ',');
    return box;
}

FixedLootBoxSettings ParseFixedLootBox(const SheetRow& row) {
    FixedLootBoxSettings box;
    auto integer = [&](const char* column) { return ParseInteger(column, row.Cell(column)); };
    box.index = integer("Index");
    row.Read("Root Name", box.root);
    box.coins = integer("Coins");
    box.gems = integer("Gems");
    box.energy = integer("Energy");
    // Splits a cell like "Hat-2;Ring-1" and passes both halves of each entry to `add`. A blank
    // cell adds nothing, an entry without a dash throws, and the first half can't contain a dash
    // itself.
    auto eachPair = [&](const char* column, auto&& add) {
        for (auto& entry : SplitFilled(row.Cell(column), ';')) {
            auto parts = Split(entry, '-');
            add(parts[0], PartOf(parts, 1, column));
        }
    };
    eachPair("Parts", [&](auto& hero, auto& count) { box.parts.push_back({hero, ParseInteger("Parts", count)}); });
    eachPair("Gear", [&](auto& id, auto& quality) {
        box.gear.push_back({id, ParseEnum<GearQuality>("GearQuality", quality)});
    });
    eachPair("Receipts", [&](auto& type, auto& count) {
        box.receipts.push_back({ParseEnum<GearType>("GearType", type), ParseInteger("Receipts", count)});
    });
    return box;
}
