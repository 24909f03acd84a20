/*
 * Brings a loaded state up to the present balance and settings, by adding the records, heroes,
 * tutorials and other entries that it lacks. PlayerState::Migration() calls the steps in a fixed
 * order: the records come first, because later steps dereference them without a check. Without a
 * balance or settings, the steps that need them are skipped. Adding an entry mostly means indexing
 * a map, which creates a default value for a new key and leaves an existing one as it is.
 */
#include <fmt/format.h>

#include <algorithm>

#include "core/Constants.h"
#include "engine/base/Log.h"
#include "settings/balance/BalanceData.h"
#include "settings/schema/GameSettings.h"
#include "settings/sheets/ParseSettings.h"
#include "state/heroes/HeroRanks.h"
#include "state/records/PlayerState.h"
#include "state/saving/OldPreferences.h"

// Returns the record, after creating it with its defaults if it was empty. Existing data isn't
// touched.
template <class Record>
static Record& Present(std::optional<Record>& record) {
    return record ? *record : record.emplace();
}

static void AddMissingRecords(PlayerState& state) {
    Present(state.level);
    Present(state.equipmentData);
    Present(state.shopData);
    Present(state.statisticData).dungeonStatDatas[Constants::Statistic::DungeonEventName];
    Present(state.stageRewardsData);
    Present(state.idleRewardsData);
    // Music, sounds and haptics begin switched on only if there is no record, so a player who has
    // turned them off keeps his choice.
    if (!state.settingsData) state.settingsData = SettingsData{.isMusicOn = true, .isSFXOn = true, .isHapticOn = true};
    if (!state.miscData.keysBox) state.miscData.keysBox = "";
}

/// Gives shop items new ids: in older versions these had dots, which databases refuse.
static void RenameItems(OrderedMap<std::string, ShopItemCoolDownStartData>& items, std::string_view what,
                        std::string (*rename)(std::string)) {
    // Builds the renamed map beside the old one. If two ids become the same, the second overwrites
    // the first and the new map is smaller; then the old map stays, so that no item is lost.
    OrderedMap<std::string, ShopItemCoolDownStartData> renamed;
    for (auto& [id, data] : items) renamed[rename(id)] = data;
    if (renamed.size() == items.size())
        items = renamed;
    else
        Log::Error(fmt::format("Two of the {} would have the same new id; they keep the old ones", what));
}

static void RenameShopItems(ShopData& shop) {
    // Keeps what follows the last dot: "shop.daily.sword" becomes "sword". An id without a dot
    // stays whole, since `npos + 1` is 0. So renaming twice does no harm.
    RenameItems(shop.temporaryOffers, "temporary offers", [](std::string id) { return id.substr(id.rfind('.') + 1); });
    // Here the whole id is kept and only its dots change: "a.b.c" becomes "a_b_c".
    RenameItems(shop.rolledPreBoosters, "pre-boosters", [](std::string id) {
        std::ranges::replace(id, '.', '_');
        return id;
    });
}

static void AddHeroes(PlayerState& state, const Settings& settings) {
    // Must be found out before the loop, which adds heroes and gives ranks. The check for an empty
    // map is needed because `all_of` is true for it, and a new player would pass for an old one.
    bool isFromBeforeRanks =
        !state.heroes.empty() && std::ranges::all_of(state.heroes, [](auto& hero) { return hero.second.rating == 0; });
    for (auto& character : settings.characters) {
        if (!state.heroes.contains(character.name)) state.heroes[character.name] = {.level = 1, .name = character.name};
        auto& hero = state.heroes.At(character.name);
        hero.level = std::max(hero.level, 1);  // levels begin with 1 in the balance
        // A hero with a rank is left alone. Of the others, those already played get a rank only in
        // a state from before ranks, the start hero gets 1 if he hasn't been played, and the rest
        // stay at 0.
        if (hero.rating != 0) continue;
        if (HasBeenPlayed(hero)) {
            if (isFromBeforeRanks) GiveRank(hero, character);
        } else if (hero.name == settings.startCharacter) {
            hero.rating = 1;
        }
    }
}

static void AddTutorialsAndAds(PlayerState& state, const BalanceData& balance) {
    if (!state.economyData) state.economyData = EconomyData{.isFixedLootBoxEnabled = true};
    for (auto& [place, settings] : balance.economyBalanceData.adPlaces) state.economyData->adPlacesData[place];
    auto& tutorials = Present(state.allTutorialsData).allTutorials;
    for (auto& [id, tutorial] : balance.allTutorialsBalanceData.tutorialsBalanceData) tutorials[id];
}

// Translates the id of a shop item into the type of the first metaboost in its reward. Throws if
// no item with this id has one, which TakeMetaboostsFromShop() catches.
static MetaboostType TypeOfMetaboost(const std::string& shopItem, const EconomyBalanceData& economy) {
    for (auto& [number, item] : economy.shopItems)
        if (item.id == shopItem && item.reward && !item.reward->metaboosters.empty())
            return ParseMetaboostType(item.reward->metaboosters.front());
    throw Error(fmt::format("the shop sells no metaboost called \"{}\"", shopItem));
}

/// Activates the boosts that the shop has sold since the last start. Each lasts for a day from its purchase.
static void TakeMetaboostsFromShop(PlayerState& state, const EconomyBalanceData& economy) {
    // In milliseconds: 86,400,000.
    constexpr std::int64_t day = 24 * 60 * 60 * 1000;
    auto& durations = state.gameData.metaboostsData.metaboostDurations;
    // Gives each type but Fallback an entry; durations that are already there stay.
    for (auto& type : EnumeratorsOf(MetaboostType()))
        if (MetaboostType(type.number) != MetaboostType::Fallback) durations[MetaboostType(type.number)];
    try {
        for (auto& [id, bought] : state.shopData->metaBoosts)
            durations[TypeOfMetaboost(id, economy)] = {bought.coolDownStartTime, day};
        // Reached only if each purchase was translated. If one throws, the list stays whole, and
        // the boosts before it are set again at the next start. That doesn't prolong them, because
        // they count from the time of purchase.
        state.shopData->metaBoosts.clear();
    } catch (...) {
        Log::Caught("bought metaboosts wait for the next start");
    }
}

static void AddAchievements(PlayerState& state, const AchievementsBalanceData& balance) {
    for (auto& chain : balance.achievementsSequences) Present(state.achievementsData).achievementsData[chain.id];
}

/// If no hero is selected, or one that the balance lacks, selects the hero with whom new players begin.
static void SelectHero(PlayerState& state, const Settings& settings) {
    if (std::ranges::find(settings.characters, state.character, &Character::name) == settings.characters.end())
        state.character = settings.startCharacter;
}

static void AddResources(PlayerState& state, const Settings& settings) {
    // The starting amounts are given only if the whole record is lacking, so a player who has
    // spent everything doesn't get them again.
    if (!state.resources)
        state.resources =
            ResourcesData{.energy = settings.energyInitial, .gems = settings.gemsInitial, .keys = settings.keysInitial};
    for (auto& type : EnumeratorsOf(GearType())) state.resources->receipts[GearType(type.number)];
}

void PlayerState::Migration(const BalanceData* balance, const GameSettings* settings) {
    AddMissingRecords(*this);
    RenameShopItems(*shopData);
    if (settings) AddHeroes(*this, settings->data);
    if (balance) {
        AddTutorialsAndAds(*this, *balance);
        TakeMetaboostsFromShop(*this, balance->economyBalanceData);
        AddAchievements(*this, balance->economyBalanceData.achievementsBalanceData);
    }
    // The order matters: the import writes into the resources, so these must exist, and it fills
    // in the levels of the heroes whom AddHeroes() has added above. It may also select a hero from
    // the old preferences, so SelectHero() checks the choice last.
    if (settings) {
        AddResources(*this, settings->data);
        ImportOldPreferences(*this, settings->data);
        SelectHero(*this, settings->data);
    }
}
