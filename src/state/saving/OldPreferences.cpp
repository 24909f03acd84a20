#include "state/saving/OldPreferences.h"

#include <fmt/format.h>

#include <charconv>

#include "core/time/TimeUtils.h"
#include "engine/EngineLocal.h"
#include "engine/base/Guarded.h"
#include "engine/base/Number.h"
#include "engine/system/Preferences.h"
#include "settings/schema/Settings.h"
#include "state/heroes/HeroRanks.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"

static constexpr const char* doneKey = "IsMigrationDone";

static int Amount(const std::string& key) {
    return ToInt(Engine::Preferences().Float(key));
}

static void ImportResources(ResourcesData& resources) {
    auto take = [](int& to, const char* key) {
        if (int amount = Amount(key)) to = amount;
    };
    take(resources.coins, "resource.coins");
    take(resources.energy, "resource.energy");
    take(resources.gems, "resource.gems");
    take(resources.keys, "resource.keys");
    for (auto& type : EnumeratorsOf(GearType()))
        resources.receipts[GearType(type.number)] = Amount(fmt::format("resource.receipts.{}", type.name));
}

/// Reads the heroes' old levels and parts, and gives the heroes ranks, which the oldest versions didn't have.
static void ImportHeroes(PlayerState& state, const Settings& settings) {
    auto& old = Engine::Preferences();
    for (auto& [name, hero] : state.heroes) {
        hero.level = old.Int(fmt::format("character.{}.level", name), 1);
        hero.parts = Amount(fmt::format("magicparts.{}", name));
    }
    for (auto& character : settings.characters)
        if (auto& hero = state.heroes.At(character.name); HasBeenPlayed(hero)) GiveRank(hero, character);
    if (auto selected = old.Text("character"); !selected.empty()) state.character = selected;
}

/// The time when energy was last added. If it can't be read, returns the present time: an error would repeat the import
/// at every start, and overwrite all later progress with the old coins and levels.
static std::int64_t OldEnergyStamp() {
    const char* key = "resource.energy.last_added";
    std::string text = Engine::Preferences().Text(key);
    std::int64_t stamp = 0;
    if (std::from_chars(text.data(), text.data() + text.size(), stamp).ec == std::errc()) return stamp;
    stamp = std::int64_t(TimeUtils::Now());
    Engine::Preferences().Set(key, std::to_string(stamp));
    return stamp;
}

static void ImportTheRest(PlayerState& state) {
    auto& old = Engine::Preferences();
    state.settingsData = SettingsData{.isMusicOn = old.Int("settings.main_music", 1) == 1,
                                      .isSFXOn = old.Int("settings.sound_effects", 1) == 1,
                                      .isHapticOn = old.Int("settings.haptic", 1) == 1};
    state.miscData.keysBox = old.Text("UnconventionalResources.KeysBox");
    if (int time = old.Int("first_open_time")) state.first_open_time = time;

    state.miscData.lastAddEnergyStamp = OldEnergyStamp();

    state.level->last = old.Int("last_viewed_level", -1);
    state.level->last_world = old.Int("last_opened_world");
    state.level->current = old.Int("CurrentLevelIndex");
    state.shopData->specialOffersLastShownTime = old.Int("special_offers_last_shown_time");
}

/// `isUnmarked` is true when the old numbers were imported, but the disk doesn't say so yet, because it is full for
/// example. The import isn't repeated meanwhile, and the next successful save marks it as done.
struct Import {
    bool isUnmarked = false;
};

void ImportOldPreferences(PlayerState& state, const Settings& settings) {
    auto& old = Engine::Preferences();
    bool isOldInstall = old.Has("resource.coins") || old.Has("resource.energy") || old.Has("resource.gems");
    auto& isUnmarked = EngineLocal<Import>().isUnmarked;
    if (!isOldInstall || isUnmarked || old.Int(doneKey) == 1) return;
    try {
        ImportTheRest(state);
        ImportHeroes(state, settings);
        ImportResources(*state.resources);
        isUnmarked = true;
        SavePlayerState(state);
    } catch (const std::exception& error) {
        Log::Error(fmt::format("Cant migrte playerPrefsWrapper {}", error.what()));
    }
}

void ForgetOldPreferences() {
    auto& isUnmarked = EngineLocal<Import>().isUnmarked;
    isUnmarked = true;
    Guarded("the preferences of the oldest versions", [&] {
        Engine::Preferences().Set(doneKey, 1);
        isUnmarked = false;
    });
}

/// Marks the import as done only now: if the game is killed before the save, the next start imports the same numbers
/// again.
void OnPlayerStateSaved() {
    if (EngineLocal<Import>().isUnmarked) ForgetOldPreferences();
}
