/*
 * Builds the properties that describe the player in analytics. GetUserPropertiesEvents reads the
 * current state and lets one helper after another append its part: progress, heroes, session and
 * worn gear. Nothing is cached, so each call gives a fresh picture, and nearly everything is
 * turned into text on the way.
 */
#include "online/analytics/UserProperties.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Constants.h"
#include "core/Runtime.h"
#include "engine/base/Letters.h"
#include "online/analytics/StatFormat.h"
#include "settings/balance/DataReader.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/records/PlayerState.h"

using P = Constants::Statistic::ParamNames;

std::string HeroStatData::ToString() const {
    return DataReader::Serialize(*this);
}

static void AddProgress(Value::Map& properties) {
    auto& resources = Runtime::ResourceSettings();
    // Rounds to the nearest whole number, halves away from zero: 2.5 gives "3".
    auto whole = [](auto& counter) { return std::to_string(std::llround(counter->Value())); };
    // The index counts from 0, while levels are reported from 1.
    properties.push_back(
        {P::level, std::to_string(Runtime::LevelSettingsProvider().Current().CurrentLevelIndex() + 1)});
    properties.push_back({P::energy, whole(resources.energy)});
    properties.push_back({P::coins, whole(resources.coins)});
    properties.push_back({P::gems, whole(resources.gems)});
}

/// Adds the player's heroes, the selected one first.
static void AddHeroes(Value::Map& properties, const PlayerState& state) {
    // Takes heroes with a rating above 0, and the starting character even at 0. The selected one
    // is inserted at the front, the others keep the order of the state.
    std::vector<HeroStatData> heroes;
    for (auto& [name, hero] : state.heroes)
        if (hero.rating > 0 || hero.name == Runtime::GameSettings().data.startCharacter)
            heroes.insert(hero.name == state.character ? heroes.begin() : heroes.end(),
                          HeroStatData{hero.name, hero.level, hero.rating, hero.parts});
    // Makes one array per property from the same list, so a given position means the same hero in
    // each array. Filtering or sorting inside one of them would break that.
    auto list = [&](const char* property, auto textOf) {
        std::vector<std::string> items;
        for (auto& hero : heroes) items.push_back(textOf(hero));
        properties.push_back({property, FormatArray(items)});
    };
    list(P::heroes, [](auto& hero) { return UpperCase(Truncate(hero.name, 2)); });
    // Capped, so 1500 pieces are sent as "999".
    list(P::heroes_tokens, [](auto& hero) { return std::to_string(std::min(hero.piecesCount, 999)); });
    list(P::hero_levels, [](auto& hero) { return std::to_string(hero.level); });
    list(P::heroes_stars, [](auto& hero) { return std::to_string(hero.rating); });
}

static void AddSession(Value::Map& properties, const PlayerState& state) {
    auto& group = ABProviderModule::AbGroupData();
    properties.push_back({P::session_uid, std::to_string(state.statisticData->sessionId)});
    properties.push_back({P::payer, state.economyData->isPayingUser ? "True" : "False"});
    properties.push_back({P::ab_test, FormatDictionary(OrderedMap<std::string, std::string>{
                                          {group.ExperimentName, group.ExperimentCase}})});
    properties.push_back({P::events_active, Constants::Statistic::GameEventNames::dungeon});
}

static void AddWornGear(Value::Map& properties, const PlayerState& state, const EquipData::Gears& worn) {
    // Each of the six slots gets a property, with an empty id if nothing is worn there. If two
    // items claimed one slot, the later one would win.
    for (int slot = 1; slot <= 6; ++slot) {
        std::string id;
        for (auto& item : worn)
            if (int(item->properties.gearSlotName) == slot) id = item->StatId();
        properties.push_back({fmt::format("item{}", slot), id});
    }
    PlayerSettingsSync hero(state.character);
    // Attack and health are the selected hero's own values plus the bonus of the worn gear.
    auto bonus = hero.GetAddStatsValue(worn);
    properties.push_back({P::attack, fmt::format("{:.7g}", hero.Damage() + float(bonus.damage))});
    properties.push_back({P::health, fmt::format("{:.7g}", hero.Health() + float(bonus.hp))});
}

Value::Map GetUserPropertiesEvents() {
    auto& state = Runtime::PlayerState();
    // Fetched once, so that the number of worn items and the slots describe the same set.
    auto worn = Runtime::EquipData().EquippedGear();
    Value::Map properties;
    AddProgress(properties);
    AddHeroes(properties, state);
    AddSession(properties, state);
    properties.push_back({P::items_total, std::to_string(Runtime::EquipData().Gear().size())});
    properties.push_back({P::items_equipped_num, std::to_string(worn.size())});
    properties.push_back({P::from_mislead, state.statisticData->installFromMislead ? "1" : "0"});
    AddWornGear(properties, state, worn);
    return properties;
}
