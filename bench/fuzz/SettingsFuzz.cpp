/*
 * Feeds arbitrary text to the readers of settings, balance data, overrides, spreadsheets, flags
 * and bundle manifests. Most examples are made from the packaged data or the test sheets, so they
 * follow the current format by themselves. The engine must be running before SettingsTargets() is
 * called, as it reads assets. Readers that change settings or balance data work on a fresh object
 * for each input.
 */
#include <fmt/format.h>

#include <fstream>

#include "engine/Engine.h"
#include "engine/flow/Strand.h"
#include "engine/system/Files.h"
#include "fuzz/Fuzz.h"
#include "settings/TestSheets.h"
#include "settings/balance/BalanceDataProvider.h"
#include "settings/balance/DataReader.h"
#include "settings/bundles/AssertBundleManifest.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/flags/RemoteFlags.h"
#include "settings/schema/GameSettings.h"
#include "settings/sheets/ParseSettings.h"

/// The packaged settings with only one or two records of each kind, so that reading them is much faster.
static std::string ShortSettings() {
    // This is a copy, so the cuts below do not touch the built-in settings.
    Settings settings = GameSettings::LoadBuildIn()->data;
    settings.levels.resize(1);
    // Relies on the resize above, which leaves exactly one level. On an empty list, resize would
    // add a default record instead of cutting.
    settings.levels[0].sections.resize(2);
    settings.hardLevels.clear();
    settings.characters.resize(1);
    settings.characters[0].levels.resize(2);
    settings.enemies.resize(1);
    settings.lootBoxes.resize(1);
    settings.equipments.resize(1);
    settings.equipmentCost.resize(1);
    return settings.ToJson();
}

static JsonSheetData Spreadsheet() {
    JsonSheetData all;
    for (auto& [name, text] : Sheets().texts) all.result.push_back(Sheets::Table(name, text).result[0]);
    return all;
}

/// The tables of ShortSettings() in the form that the export script writes.
static GoogleSheetData ExportedSpreadsheet() {
    GoogleSheetData all;
    // Both spreadsheet targets thus start from the same tables and differ only in their form.
    auto direct = Spreadsheet();
    for (auto& table : direct.result) {
        auto& sheet = all.sheets.emplace_back();
        sheet.name = table.name;
        for (auto& row : direct.SheetTable(table.name)) {
            // The size is read before the row is added, so rows are numbered from 0.
            sheet.data.push_back({int(sheet.data.size()), {}});
            for (auto& [column, cell] : row.cells) sheet.data.back().columns.push_back({column, cell});
        }
    }
    return all;
}

template <class Export>
static void ReadSpreadsheet(const std::string& text) {
    // New for each input, so that nothing parsed from one input can affect the next and a crash
    // can be repeated from its file alone.
    GameSettings current;
    current.inGameCreatedCharactersName = {"ada"};
    ParseSettings(DataReader::Deserialize<Export>(text), current);
}

static void ReadOverrides(const std::string& text) {
    // Parsed once, since this is the same for each input. Overrides are applied to the copy below,
    // so they do not pile up.
    static const auto packaged = DataReader::Deserialize<BalanceData>(Engine::Assets().Text("BalanceData.json"));
    BalanceData balance = packaged;
    BalanceDataProvider::OverrideLoadedData(balance, text);
}

static const char* const overrides = R"({"elements": [
  {"path": "b.economyBalanceData.misc.gemRevivePerSessionCount", "value": 3},
  {"path": "b.economyBalanceData.shopItems.gift0.price", "value": {"fiatId": "gift"}}]})";

static std::string BuiltInFlags() {
    OrderedMap<std::string, std::string> flags;
    // The built-in values have several types, but the file holds text only: the number 3 becomes
    // "3".
    for (auto& [key, value] : ABProviderModule::defaultRemoteConfig)
        flags[key] = std::visit([](auto& one) { return fmt::format("{}", one); }, value);
    return DataReader::Serialize(flags);
}

/// Loads remote flags as the start of the game does, then reads each flag as every type.
static void ReadFlags(const std::string& text) {
    auto file = Engine::Files().Path("flags.json");
    // The temporary stream is closed at the end of this statement, so the whole text is on disk
    // before RemoteFlags gets the path. Binary mode keeps the bytes unchanged.
    std::ofstream(file, std::ios::binary) << text;
    ABProviderModule stage(std::make_shared<RemoteFlags>(file));
    InitializationSharedData data;
    // Declared after `stage` and `data`, so it is destroyed before them, and a routine that has
    // not finished does not outlive what it was given.
    RoutineOwner start;
    start.Run(stage.Init(data, {}));
    Engine::Routines().RunFrame();
    for (auto& [key, builtIn] : ABProviderModule::defaultRemoteConfig) {
        ABProviderModule::GetStringValue(key);
        ABProviderModule::GetBoolValue(key);
        // Numbers are narrower than the summary above suggests: an int is read only where the
        // built-in value is one, and a float only for the single key after the loop.
        if (std::holds_alternative<int>(builtIn)) ABProviderModule::GetIntValue(key);
    }
    ABProviderModule::GetFloatValue(ABProviderModule::maxGearQuality);
}

static const char* const manifest =
    "CRC: 12\nAssetBundleManifest:\n  AssetBundleInfos:\n    Info_0: {Name: maps, Dependencies: {a: heroes.hd}}\n"
    "    Info_1: {Name: heroes.hd, Dependencies: {}}\n";

// Parsing alone would leave the dependencies unused. Working out the loading order follows them,
// also where a mutated text names unknown bundles or a circle.
static void ReadManifest(const std::string& text) {
    AssertBundleManifest::Parse(text).LoadingOrder(AssertBundleManifest::BundleQuality::HD);
}

// The list is built in full at every start, whichever target is chosen, so slow examples delay all
// targets. That is another reason to keep ShortSettings() small.
std::vector<FuzzTarget> SettingsTargets() {
    return {
        {"settings", {ShortSettings()}, [](auto& text) { Settings::FromJson(text, "settings.json"); }},
        {"balance", {Engine::Assets().Text("BalanceData.json")}, ReadRecord<BalanceData>},
        {"overrides", {overrides}, ReadOverrides},
        {"sheets", {DataReader::Serialize(Spreadsheet())}, ReadSpreadsheet<JsonSheetData>},
        {"exported-sheets", {DataReader::Serialize(ExportedSpreadsheet())}, ReadSpreadsheet<GoogleSheetData>},
        {"flags", {BuiltInFlags()}, ReadFlags},
        {"bundles", {manifest}, ReadManifest},
    };
}
