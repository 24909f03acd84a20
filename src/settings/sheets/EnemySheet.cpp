/*
 * Turns a row of the enemy sheet into an enemy, including its colour and materials. Required text
 * is read first, then the colour and the materials, and finally the numeric columns through a
 * table of column names and fields. A colour that can't be read stops the row with an error that
 * names the enemy.
 */
#include "settings/sheets/EnemySheet.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/base/NumberIn.h"

std::optional<Rgba> ParseColor(std::string_view cell) {
    static const std::pair<const char*, const char*> names[] = {
        {"black", "#000"},     {"white", "#fff"}, {"red", "#f00"},     {"green", "#008000"}, {"blue", "#00f"},
        {"yellow", "#ff0"},    {"cyan", "#0ff"},  {"magenta", "#f0f"}, {"grey", "#808080"},  {"orange", "#ffa500"},
        {"purple", "#800080"}, {"lime", "#0f0"},  {"brown", "#a52a2a"}};
    // Each code in the table starts with "#" and matches no name, so this recursion is one level
    // deep.
    for (auto& [name, code] : names)
        if (EqualsIgnoringCase(cell, name)) return ParseColor(code);

    if (!cell.starts_with('#')) return {};
    std::string digits(cell.substr(1));
    // The short forms repeat each digit: "f00" becomes "ff0000", and "0f08" becomes "00ff0088".
    if (digits.size() == 3 || digits.size() == 4) {
        std::string doubled;
        for (char digit : digits) doubled.append(2, digit);
        digits = doubled;
    }
    // Without an alpha part the colour is opaque.
    if (digits.size() == 6) digits += "ff";
    auto number = NumberIn<std::uint32_t>(digits, 16);
    // The length is checked too, because five digits would also parse as a number.
    if (digits.size() != 8 || !number) return {};
    // The first digit pair is in the highest byte. For "ff0000ff" the shifts 24, 16, 8 and 0 give
    // 1, 0, 0 and 1.
    auto part = [&](int shift) { return float(*number >> shift & 255) / 255; };
    return Rgba{part(24), part(16), part(8), part(0)};
}

/// Reads a cell like "skin-gold/eyes-red".
static std::vector<Property> ParseMaterials(const std::string& cell) {
    std::vector<Property> materials;
    for (auto& entry : SplitFilled(cell, '/')) {
        auto parts = Split(entry, '-');
        // An entry without a dash throws. Only the first two parts are used, so neither the name
        // nor the value can contain a dash.
        materials.push_back({parts[0], PartOf(parts, 1, "Materials")});
    }
    return materials;
}

EnemyData ParseEnemy(const SheetRow& row) {
    EnemyData enemy;
    row.Read("Name", enemy.name);
    // A blank level means 1.
    enemy.level = 1;
    if (!IsBlank(row.Cell("Level"))) row.Read("Level", enemy.level);
    row.Read("Model", enemy.model);
    row.Read("AI", enemy.ai);
    row.Read("Base Ability", enemy.ability);
    row.Read("Ability On Die", enemy.abilityOnDie);
    auto& color = row.Cell("Color");
    // A blank cell gives white with zero alpha, which isn't an error; `read` is empty only if a
    // written colour can't be understood.
    auto read = IsBlank(color) ? Rgba{1, 1, 1, 0} : ParseColor(color);
    if (!read) throw Error(fmt::format("Enemy {} has incorrect color {}", enemy.name, color));
    enemy.color = *read;
    enemy.materials = ParseMaterials(row.Cell("Materials"));
    const std::pair<const char*, OptionalFloatVariable*> numbers[] = {{"Scale", &enemy.scale},
                                                                      {"Mass", &enemy.mass},
                                                                      {"Health", &enemy.health},
                                                                      {"Damage", &enemy.damage},
                                                                      {"Miss Chance", &enemy.missChance},
                                                                      {"Movement Speed", &enemy.movementSpeed},
                                                                      {"Attack Speed", &enemy.attackSpeed},
                                                                      {"Coins Reward", &enemy.coinsReward},
                                                                      {"Keys Reward", &enemy.keysReward}};
    for (auto& [column, field] : numbers) *field = row.ParseFloatOpt(column);
    if (auto* boss = row.Find("Is Boss")) enemy.isBoss = UpperCase(*boss);
    return enemy;
}
