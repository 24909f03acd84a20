/*
 * Turns the text of a reward cell into a RewardElementBalanceData: the marks in the cell choose
 * its form, and the matching separator splits it. Heroes and loot boxes are searched in the given
 * settings without regard to case, and the reward keeps the name as spelled there. A blank cell
 * gives an empty reward; an unrecognized one does too, but is logged, while an unknown loot box
 * throws.
 */
#include "settings/sheets/RewardCell.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "settings/sheets/Cells.h"

template <class E>
static E ParseEnumIgnoringCase(const char* label, std::string_view cell) {
    for (auto& enumerator : EnumeratorsOf(E()))
        if (EqualsIgnoringCase(enumerator.name, cell)) return E(enumerator.number);
    // Reached only when no name matches; ParseEnum then handles the cell under its label.
    return ParseEnum<E>(label, cell);
}

/// Reads "Coins-100" or "ada-5". Returns false when the first part is neither a currency nor a hero.
static bool ReadAmount(std::string_view cell, const Settings& current, RewardElementBalanceData& reward) {
    auto parts = Split(cell, '-');
    int amount = ParseInteger("Reward", parts[1]);
    auto what = LowerCase(parts[0]);
    auto hero = std::find_if(current.characters.begin(), current.characters.end(),
                             [&](auto& character) { return LowerCase(character.name) == what; });
    // Currencies come before heroes, so a hero named like a currency would not be reached. With a
    // hero Ada, "ADA-5" sets piecesTarget to "Ada" and piecesCount to 5.
    if (what == "coins") {
        reward.softCount = amount;
    } else if (what == "gems") {
        reward.hardCount = amount;
    } else if (what == "energy") {
        reward.energyCount = amount;
    } else if (hero != current.characters.end()) {
        reward.piecesTarget = hero->name;
        reward.piecesCount = amount;
    } else {
        return false;
    }
    return true;
}

static LootBoxesPointerBalanceData FindBox(const std::string& name, const Settings& current) {
    for (auto& box : current.lootBoxes)
        if (EqualsIgnoringCase(box.name, name)) return {.id = box.name};
    throw Error(fmt::format("Loot box {} not found in Reward", name));
}

RewardElementBalanceData ParseRewardElement(std::string_view cell, const Settings& current) {
    RewardElementBalanceData reward;
    auto has = [&](std::string_view part) { return cell.find(part) != cell.npos; };
    if (IsBlank(cell)) return reward;
    // The order matters: "chest:Gold" also contains a colon, so it must be tested before the gear
    // form. A dash anywhere in the cell outranks the other marks.
    if (has("-")) {
        if (ReadAmount(cell, current, reward)) return reward;
    } else if (has("chest")) {
        reward.lootbox = FindBox(PartOf(Split(cell, ':'), 1, "Reward"), current);
        return reward;
    } else if (has("r;")) {
        auto parts = Split(cell, ';');
        reward.scrolls = {ParseEnumIgnoringCase<GearType>("Reward", PartOf(parts, 1, "Reward")),
                          ParseInteger("Reward", PartOf(parts, 2, "Reward"))};
        return reward;
    } else if (has(":")) {
        auto parts = Split(cell, ':');
        reward.gears.emplace(
            {GearPointerBalanceData{parts[0], ParseEnumIgnoringCase<GearQuality>("Reward", parts[1])}});
        return reward;
    }
    // The dash form also ends here if ReadAmount knows no such name; it has left the reward empty
    // then.
    Log::Error("Unknown reward");
    return reward;
}
