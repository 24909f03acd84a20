/*
 * Builds the table of loot boxes from the balance once, then answers which of them the player may
 * open. Offers are worked out on request, from the kind of price and the player's `maxSection`.
 * The choice of a box for keys lives in the player state: ByKeys() writes it there although it is
 * const, keeps returning it while it is valid, and AfterOpenKeysBox() gives it up once that box is
 * opened.
 */
#include "state/currencies/UnconventionalResourcesSettings.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"

UnconventionalResourcesSettings::UnconventionalResourcesSettings(const GameSettings& gameSettings,
                                                                 const ILootBoxViewProvider& provider)
    : fixedLootBoxes(gameSettings.data.fixedLootBoxes) {
    auto& views = provider.LootBoxesView();
    for (auto& box : gameSettings.data.lootBoxes) {
        auto view = std::find_if(views.begin(), views.end(), [&](auto& known) { return known->Name() == box.root; });
        // A box without a view is left out of the table, so ByName() throws for it and a saved
        // choice of it is no longer valid.
        if (view == views.end())
            Log::Error(fmt::format("LootBox View {} not found - Try Skip", box.root));
        else
            boxes[box.name] = {box.name, *view, box};
    }
}

const LootBox& UnconventionalResourcesSettings::ByName(const std::string& lootBoxName) const {
    if (auto* box = boxes.Find(lootBoxName)) return *box;
    throw Error(fmt::format("there is no loot box \"{}\"", lootBoxName));
}

/// All boxes that have this kind of price, sorted by the section up to which they are offered.
std::vector<const LootBox*> UnconventionalResourcesSettings::Offered(float LootBoxSettings::*price) const {
    // The pointers lead into `boxes`, which is filled by the constructor and not changed
    // afterwards.
    std::vector<const LootBox*> offered;
    for (auto& [name, box] : boxes)
        if (box.settings.*price > 0) offered.push_back(&box);
    std::stable_sort(offered.begin(), offered.end(),
                     [](auto* a, auto* b) { return a->settings.maxLevel < b->settings.maxLevel; });
    return offered;
}

bool UnconventionalResourcesSettings::IsCurrentKeysBoxValid() const {
    auto& keysBox = Runtime::PlayerState().miscData.keysBox;
    return keysBox && !keysBox->empty() && ContainsLootBox(*keysBox);
}

const LootBox& UnconventionalResourcesSettings::ByKeys() const {
    auto& misc = Runtime::PlayerState().miscData;
    if (IsCurrentKeysBoxValid()) return ByName(*misc.keysBox);
    auto offered = Offered(&LootBoxSettings::priceKeys);
    if (offered.empty()) throw Error("no loot box opens with keys");
    // The list is sorted, so this finds the lowest limit above the player's progress. With limits
    // 5, 10 and 20 and a `maxSection` of 10, it finds the box for 20, since an equal limit isn't
    // enough.
    auto next = std::find_if(offered.begin(), offered.end(),
                             [&](auto* box) { return box->settings.maxLevel > misc.maxSection; });
    // If the player has passed all limits, the last box is offered.
    auto& chosen = next == offered.end() ? *offered.back() : **next;
    misc.keysBox = chosen.name;
    return chosen;
}

std::vector<LootBox> UnconventionalResourcesSettings::ByGems() const {
    std::vector<LootBox> offered;
    // Unlike ByKeys(), this has no fallback: past all limits the list is empty.
    for (auto* box : Offered(&LootBoxSettings::priceGems))
        if (box->settings.maxLevel > Runtime::PlayerState().miscData.maxSection) offered.push_back(*box);
    return offered;
}

void UnconventionalResourcesSettings::AfterOpenKeysBox(const LootBox& box) const {
    auto& keysBox = Runtime::PlayerState().miscData.keysBox;
    if (keysBox == box.name) keysBox = "";
}

const FixedLootBoxSettings* UnconventionalResourcesSettings::GetFixedLootboxByRootAndCount(const std::string& rootName,
                                                                                           int collectedCount) const {
    // The count must match exactly: with entries for 0 and 2, a count of 1 finds nothing.
    for (auto& box : fixedLootBoxes)
        if (box.root == rootName && box.index == collectedCount) return &box;
    return nullptr;
}
