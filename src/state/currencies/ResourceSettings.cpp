/*
 * Keeps counters and the saved player state equal. Init() binds each counter to a function that
 * finds its saved number; from then on a counter's update is written to the state, and Reload()
 * copies the other way. The hero parts shown on screens are separate copies, which change only
 * when they are synced.
 */
#include "state/currencies/ResourceSettings.h"

#include "engine/base/Number.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"

void ResourceSettings::Init(PlayerState& state, const GameSettings& settings) {
    // Without this, a second Init() would leave the old subscriptions writing to the former state.
    disposables.Dispose();
    bindings.clear();
    tempViewMagicParts.clear();
    auto& resources = *state.resources;
    Bind(*coins, [&]() -> int& { return resources.coins; });
    Bind(*keys, [&]() -> int& { return resources.keys; });
    Bind(*gems, [&]() -> int& { return resources.gems; });
    Bind(*energy, [&]() -> int& { return resources.energy; });
    for (auto& [name, levels, ratings] : settings.data.characters)
        Bind(
            magicParts[name], [&state, name]() -> int& { return state.heroes.At(name).parts; }, &OnMagicPartsUpdate);
    for (auto& entry : EnumeratorsOf(GearType())) {
        auto type = GearType(entry.number);
        Bind(
            receipts[type], [&resources, type]() -> int& { return resources.receipts.At(type); }, &OnReceiptsUpdate);
    }
}

void ResourceSettings::Bind(FloatVariable& counter, Saved saved, Signal<>* update) {
    counter.SyncValue(float(saved()));
    bindings.push_back({counter, saved});
    disposables += counter.OnUpdate.Subscribe([&counter, saved, update] {
        // Written before `update` is raised, so that its listeners already find the new number in
        // the saved state.
        saved() = ToInt(counter.Value());
        if (update) update->Raise();
    });
}

void ResourceSettings::Reload() {
    for (auto& [counter, saved] : bindings) counter.SyncValue(float(saved()));
}

FloatVariable& ResourceSettings::TempViewMagicParts(const std::string& characterName) {
    if (auto* copy = tempViewMagicParts.Find(characterName)) return *copy;
    // Read before the copy is created, so the first call starts with the real number. Later calls
    // return the copy as it is: with 10 parts shown and 15 owned, it stays at 10 until the next
    // sync.
    float parts = MagicParts(characterName).Value();
    auto& copy = tempViewMagicParts[characterName];
    copy.SyncValue(parts);
    return copy;
}

void ResourceSettings::SyncTempViewMagicParts() {
    if (tempViewMagicPartsLocked) return;
    for (auto& [name, parts] : magicParts) TempViewMagicParts(name).SyncValue(parts.Value());
}
