/*
 * Implements how the kinds of reward items merge, look up what they display and grant themselves.
 * The Merge overrides differ in what makes two items alike and leave the search to MergeInto.
 * Constructors of parts and boosts read the settings, the resources or the shop, so these items
 * show the state at the time they were created. Apply changes the player's resources or equipment
 * directly, except for the kinds that are only shown.
 */
#include "meta/rewards/RewardItems.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "meta/rewards/GearHelper.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "meta/shop/ShopModule.h"
#include "online/analytics/RewardStatData.h"
#include "online/analytics/StatModule.h"
#include "settings/schema/GameSettings.h"
#include "settings/sheets/ParseSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PlayerSettings.h"

// ---- Merging rewards of the same kind

/// Adds the amount to the first item in the list that has the same class and for which `isAlike` is true. If
/// there is none, appends the item.
template <class Item, class IsAlike>
static RewardList& MergeInto(RewardList& list, Item& item, IsAlike isAlike, int Item::*amount, int by) {
    for (auto& known : list)
        if (auto* same = dynamic_cast<Item*>(known.get()); same && isAlike(*same)) {
            // Changes the item that is already in the list; the one being merged keeps its own
            // amount.
            same->*amount += by;
            return list;
        }
    // Names the base class to bypass the override. A plain item.Merge(list) would come back to
    // this function and recurse without end.
    return item.IRewardData::Merge(list);
}

RewardList& SimpleResourceRewardData::Merge(RewardList& input) {
    // Coins, gems, energy and keys share one class, so the type has to match as well.
    auto isAlike = [&](auto& other) { return other.type == type; };
    return MergeInto(input, *this, isAlike, &SimpleResourceRewardData::Value, Value);
}
// The first item keeps its From. If the player had 7 parts and gets 3 and then 2, the merged item
// has From 7 and Value 5.
RewardList& PartRewardData::Merge(RewardList& input) {
    auto isAlike = [&](auto& other) { return other.HeroName == HeroName; };
    return MergeInto(input, *this, isAlike, &PartRewardData::Value, Value);
}
RewardList& ReceiptRewardData::Merge(RewardList& input) {
    auto isAlike = [&](auto& other) { return other.type == type; };
    return MergeInto(input, *this, isAlike, &ReceiptRewardData::count, count);
}
RewardList& ChestRewardData::Merge(RewardList& input) {
    auto isAlike = [&](auto& other) { return other.model.name == model.name; };
    return MergeInto(input, *this, isAlike, &ChestRewardData::count, 1);
}

// ---- Constructors

PartRewardData::PartRewardData(std::string heroName, int value, float from)
    : Value(value),
      From(from),
      HeroName(std::move(heroName)),
      attributes(PlayerSettings::GetCharacterAttributes(HeroName)) {}

// The current number of parts becomes From, so the item has to be created before the reward is
// granted. Afterwards, From would already include the new parts.
PartRewardData::PartRewardData(const std::string& heroName, int value)
    : PartRewardData(heroName, value, Runtime::ResourceSettings().MagicParts(heroName).Value()) {}

// Finds the first shop item whose reward contains a boost of this type. Types are compared after
// parsing, not the ids themselves. Without a shop module or a match, the result is nullptr.
static ShopItem ItemThatSells(MetaboostType type) try {
    if (auto& shop = GameServices::Instance().shopModule)
        for (auto& item : shop->GetShopItems())
            for (auto& id : item->RewardModel.metaboostIds)
                if (ParseMetaboostType(id) == type) return item;
    return nullptr;
} catch (...) {
    return nullptr;  // without its shop item, the boost is shown without a card
}

// Members are initialised in the order in which the class declares them, so metaboostId is filled
// before the type is parsed from it. The parameter id has been moved from by then.
MetaboostRewardData::MetaboostRewardData(std::string id, int count)
    : metaboostId(std::move(id)), count(count), metaboostType(ParseMetaboostType(metaboostId)) {
    auto& rows = Runtime::GameSettings().data.metaboosts;
    if (auto row = std::ranges::find(rows, metaboostId, &MetaboostSettings::id); row != rows.end()) settings = *row;
    shopConfig = ItemThatSells(metaboostType);
}

// ---- Granting rewards

void SimpleResourceRewardData::Apply() {
    auto& resources = Runtime::ResourceSettings();
    switch (type) {
        case RewardType::Coins:
            return resources.coins->Add(float(Value));
        case RewardType::Gems:
            return resources.gems->Add(float(Value));
        case RewardType::Energy:
            return resources.energy->Add(float(Value));
        case RewardType::Keys:
            return resources.keys->Add(float(Value));
        default:
            // Types other than the four above grant nothing and leave only this log entry.
            Log::Error(fmt::format("Not implemented: {}", NameOf(type)));
    }
}
void PartRewardData::Apply() {
    Runtime::ResourceSettings().MagicParts(HeroName).Add(float(Value));
}
void ReceiptRewardData::Apply() {
    Runtime::ResourceSettings().Receipts(type).Add(float(count));
}
void GearRewardData::Apply() {
    // Hands over the model itself, not a copy. Copies of this item share the model, so applying
    // two of them would put the same object into the equipment twice.
    GearHelper::AddGear(model);
    if (auto& stats = GameServices::Instance().statModule) stats->ReportEquipItemGet(*model, "chest");
}
void ChestRewardData::Apply() {
    // The content is determined now, not when the item was created.
    for (auto& action : LootBoxOpener::Calculate(model)) action.Apply();
}
void MetaboostRewardData::Apply() {
    Log::Error("Not implemented");
}
void PreboosterRewardData::Apply() {
    Log::Error("Not implemented");
}

RewardStatData RewardStatData::Of(const std::vector<LootBoxAction>& actions) {
    RewardStatData worth;
    for (auto& action : actions) {
        auto type = action.data->Type();
        auto* simple = dynamic_cast<SimpleResourceRewardData*>(action.data.get());
        if (simple && type == RewardType::Coins) worth.CoinsCount = simple->Value;
        if (simple && type == RewardType::Gems) worth.GemsCount = simple->Value;
        if (simple && type == RewardType::Energy) worth.EnergyCount = simple->Value;
        // Parts are summed by hero: two actions with 3 and 2 parts of the same hero give 5.
        if (auto* parts = dynamic_cast<PartRewardData*>(action.data.get()))
            worth.HeroTokens[parts->HeroName] += parts->Value;
        if (type > RewardType::Gears) Log::Error(fmt::format("Unknown reward type: {}", NameOf(type)));
    }
    return worth;
}
