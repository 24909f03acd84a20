#include "engine/Engine.h"
#include "engine/system/Files.h"
#include "engine/system/Zip.h"
#include "fuzz/Fuzz.h"
#include "settings/TestSheets.h"
#include "settings/balance/BalanceDataProvider.h"
#include "settings/balance/DataReader.h"
#include "settings/bundles/AssertBundleManifest.h"
#include "settings/schema/GameSettings.h"
#include "settings/sheets/ParseSettings.h"
#include "support/Pack.h"

/// One of each record is enough, and read much faster.
static std::string ShortSettings() {
    Settings settings = GameSettings::LoadBuildIn()->data;
    settings.levels.resize(1);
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

static std::string Spreadsheet() {
    JsonSheetData all;
    for (auto& [name, text] : Sheets().texts) all.result.push_back(Sheets::Table(name, text).result[0]);
    return DataReader::Serialize(all);
}

static void ReadSpreadsheet(const std::string& text) {
    GameSettings current;
    current.inGameCreatedCharactersName = {"ada"};
    ParseSettings(DataReader::Deserialize<JsonSheetData>(text), current);
}

std::vector<FuzzTarget> SettingsTargets() {
    return {
        {"settings.json", ShortSettings(), [](auto& text) { Settings::FromJson(text, "settings.json"); }},
        {"balance", Engine::Assets().Text("BalanceData.json"),
         [](auto& text) { DataReader::Deserialize<BalanceData>(text); }},
        {"overrides", R"({"elements": [{"path": "b.economyBalanceData.misc.gemRevivePerSessionCount", "value": 3}]})",
         [](auto& text) {
             BalanceData balance;
             BalanceDataProvider::OverrideLoadedData(balance, text);
         }},
        {"sheets", Spreadsheet(), ReadSpreadsheet},
        {"bundles",
         "CRC: 12\nAssetBundleManifest:\n  AssetBundleInfos:\n    Info_0: {Name: maps, Dependencies: {a: heroes.hd}}\n"
         "    Info_1: {Name: heroes.hd, Dependencies: {}}\n",
         [](auto& text) { AssertBundleManifest::Parse(text).LoadingOrder(AssertBundleManifest::BundleQuality::HD); }},
        {"levels.zip", Pack({{"maps/one.xml", "<Map/>"}, {"two.json", "{}"}}),
         [](auto& bytes) { Unzip(bytes, Engine::Files(), "Data"); }},
    };
}
