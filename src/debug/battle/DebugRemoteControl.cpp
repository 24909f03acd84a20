/*
 * Runs two independent jobs for a tester from `OnStart`. `Watch` reads the user's play record from
 * the database every five seconds, and `DoPlay` checks and logs one that is new. `MoveToSection`
 * clears section after section until the hero stands in the one where the level is to begin.
 */
#include "debug/battle/DebugRemoteControl.h"

#include <fmt/format.h>
#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "debug/battle/DebugBattleCommands.h"
#include "debug/battle/TestersHero.h"
#include "engine/EngineLocal.h"
#include "engine/data/OrderedMap.h"
#include "engine/services/Services.h"
#include "engine/system/Preferences.h"
#include "online/account/FirebaseAccount.h"
#include "settings/balance/DataReader.h"
#include "settings/maps/ExportMap.h"
#include "settings/sheets/Cells.h"

static int TargetSection() {
    return Runtime::LevelSettingsProvider().Current().LevelDataToLoad().toSection;
}

void DebugRemoteControl::OnStart() {
    if (!FirebaseAccount::userId.empty()) Run(Watch());
    if (TargetSection() > 0 && Runtime::InBattleNow()) Run(MoveToSection());
}

// ---- the play record

/// Logs a problem only when it is new: the panel and the battle read the record again every few seconds.
static void LogOnce(const std::string& problem) {
    // Only the latest problem is remembered, even after a good read: the same text twice in a row
    // is logged once, but A, B, A is logged three times.
    struct LastLogged {
        std::string text;
    };
    if (std::exchange(EngineLocal<LastLogged>().text, problem) != problem)
        Log::Warning("The play record can't be read: " + problem);
}

Routine DebugRemoteControl::Watch() {
    for (std::string seen;;) {
        try {
            auto database = FirebaseAccount::GetDatabaseRefByUserId(FirebaseAccount::userId).database;
            auto record = co_await database->Read("readonly-users/" + FirebaseAccount::userId + "/play");
            // `seen` is replaced before `DoPlay` can throw, so a faulty record is tried once and
            // not again until its text changes.
            if (std::exchange(seen, record.json) != record.json && !record.json.empty()) DoPlay(record.json);
        } catch (const std::exception& error) {
            LogOnce(error.what());
        }
        // Waits after good and failed reads alike. It stands outside the handler because C++
        // allows no `co_await` inside a `catch`.
        co_await RealSeconds(5);
    }
}

// Checks the record by reading all of it, and throws at the first fault; `Watch` turns that into a
// warning. The sections are parsed in full, though only their number is shown.
static std::string DescribePlay(const std::vector<ExportProperty>& properties) {
    OrderedMap<std::string, std::string> values;
    for (auto& [key, value] : properties) {
        // Without this test the later value would silently replace the earlier one.
        if (values.contains(key)) throw Error("a property is given twice");
        values[key] = value;
    }
    auto coins = ParseWholeNumber(values.At("coins")), keys = ParseWholeNumber(values.At("keys"));
    auto* world = TypeOf<WorldType>().FindEnumerator(values.At("world"));
    if (!coins || !keys) throw Error("its coins and keys must be whole numbers");
    if (!world) throw Error("the game has no such world");
    auto sections = DataReader::Deserialize<std::vector<LevelSection>>(values.At("sections"), "sections");
    return fmt::format("{}, {} sections, {} coins, {} keys", world->name, sections.size(), *coins, *keys);
}

void DebugRemoteControl::DoPlay(const std::string& json) {
    constexpr const char* lastPlayKey = "debug.last.play";
    auto properties = DataReader::Deserialize<ExportMap>(json, "play").properties;
    auto id = std::ranges::find(properties, "_id", &ExportProperty::key);
    bool hasId = id != properties.end();
    if (hasId && id->value == Engine::Preferences().Text(lastPlayKey)) return;
    // Stored before the record is described, so one whose contents prove faulty also counts as
    // handled. A record without an id leaves an empty text here and is logged anew in each run.
    Engine::Preferences().Set(lastPlayKey, hasId ? id->value : "");
    Log::Info("A new play record: " + DescribePlay(properties));
}

// ---- taking the hero to the section in which the level begins

/// Whether all enemies of the current wave have appeared. The next wave comes only when this wave is dead.
static bool HasWaveArrived(const SectionData& section) {
    // Empty entries and dead enemies don't hold up the wave, and a wave without enemies counts as
    // arrived.
    return std::ranges::none_of(section.enemies, [&](auto& enemy) {
        return enemy && !enemy->isDie && !enemy->Enabled() && std::ranges::count(section.currentWave, enemy->wave);
    });
}

Routine DebugRemoteControl::MoveToSection() {
    co_await Until([] { return TestersHero() != nullptr; });
    auto level = Runtime::OnBattle().LevelController;
    // The index counts from 0 and the target from 1: for target 3 the loop runs at index 0 and 1
    // and ends at 2. A target beyond the end stops at the last section. `level` is tested on each
    // pass, as the battle may end during the waits.
    while (level && level->CurrentSectionIndex() + 1 < TargetSection() && !level->IsLastSection()) {
        co_await Until([level] { return HasWaveArrived(*level->GetCurrentSectionData()); });
        co_await Seconds(0.1);
        DebugBattleCommands::KillAllOnSection();
        co_await Seconds(0.1);
        co_await CarryHeroToNextSection();
        co_await Seconds(0.4);
    }
}
