/*
 * Reports what happens to items of gear and to the receipts used to upgrade them. Events about an
 * item start from one common description, made of its identity, level, rarity and active effects,
 * and add their own parameters at the end. Events about receipts skip that description and pair
 * each change with the resulting balance.
 */
#include <fmt/format.h>

#include <cmath>

#include "core/Constants.h"
#include "core/Runtime.h"
#include "engine/base/Letters.h"
#include "online/analytics/StatModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipGear.h"

using E = Constants::Statistic::EventNames;
using P = Constants::Statistic::ParamNames;

/// Returns the name and the strength of each effect that is active at the item's level.
static StatParams EffectParams(const EquipGear& item) {
    StatParams params;
    for (auto& effect : item.gear->modificators) {
        float value = effect.Value(item.properties.quality, item.properties.level);
        // An effect this close to zero counts as inactive. It is left out before a number is
        // given, so the numbers have no gaps.
        if (std::abs(value) < 1e-6f) continue;
        // Each effect adds two entries, so half the size is the number of effects so far: with 2
        // entries in the list, the next key is "effect2".
        auto key = fmt::format("effect{}", params.size() / 2 + 1);
        // A percent effect of 25 is sent as "%0.25", a plain one of 25 as "25.00".
        bool isPercent = effect.StatType() == ModificatorStatType::Percent;
        params.push_back({key, LowerCase(effect.name)});
        params.push_back(
            {key + "_pow", isPercent ? fmt::format("%{:.2f}", value / 100) : fmt::format("{:.2f}", value)});
    }
    return params;
}

/// Returns the parameters that all events about an item have in common, followed by `further`.
static StatParams FillDefaultGearItemStats(const EquipGear& item, const StatParams& further) {
    // Built first, because the count of effects has to stand before the effects themselves.
    auto effects = EffectParams(item);
    StatParams params{{P::id, item.StatId()},
                      {P::token, item.Id()},
                      {P::type, NameOf(item.gear->type)},
                      {P::level, item.properties.level},
                      {P::max_level, item.MaxLevel()},
                      {P::rarity, LowerCase(NameOf(item.properties.quality))},
                      {P::effects_num, effects.size() / 2}};
    params.insert(params.end(), effects.begin(), effects.end());
    params.insert(params.end(), further.begin(), further.end());
    return params;
}

void StatModule::ReportEquipItemGet(const EquipGear& item, Text source) {
    ReportAll(E::item_get, FillDefaultGearItemStats(item, {{P::source, source}}));
}

void StatModule::ReportEquipItemUpgrade(const EquipGear& item, int coinsCount, int materialCount) {
    // Coins count as the first material even if their number is 0. So 500 coins and 3 receipts
    // give a `mats_num` of 2, and 500 coins alone give 1 with no "mat2" entries.
    StatParams price{{"mats_num", materialCount < 1 ? 1 : 2}, {"mat1_type", "coins"}, {"mat1_num", coinsCount}};
    if (materialCount >= 1) {
        price.push_back({"mat2_type", LowerCase(NameOf(item.gear->type)) + "_receipt"});
        price.push_back({"mat2_num", materialCount});
    }
    ReportAll(E::item_upgrade, FillDefaultGearItemStats(item, price));
}

void StatModule::ReportEquipItemFuse(const std::vector<std::shared_ptr<EquipGear>>& fuseItems,
                                     const EquipGear& finalItem) {
    StatParams fused{{"merged_num", fuseItems.size()}};
    for (int number = 1; auto& item : fuseItems) {
        // The number goes up in the next line, after its second use, so an item's id and level
        // share one number.
        fused.push_back({fmt::format("merged_item{}_id", number), item->Id()});
        fused.push_back({fmt::format("merged_item{}_lvl", number++), item->properties.level});
    }
    // The first item's rarity stands for all of them; an empty list gives an empty text.
    fused.push_back({"merged_rarity", fuseItems.empty() ? "" : LowerCase(NameOf(fuseItems[0]->properties.quality))});
    ReportAll(E::item_merge, FillDefaultGearItemStats(finalItem, fused));
}

void StatModule::ReportEquipItemEnd(const EquipGear& item, Text reason) {
    ReportAll(E::item_end, FillDefaultGearItemStats(item, {{P::reason, reason}}));
}

void StatModule::ReportEquipItemEquipped(const EquipGear& item) {
    ReportAll(E::item_equipped, FillDefaultGearItemStats(item, {{P::hero, item.owner}}));
}

void StatModule::ReportEquipItemUnEquipped(const EquipGear& item, Text owner) {
    ReportAll(E::item_unequipped, FillDefaultGearItemStats(item, {{P::hero, owner}}));
}

/// Adds by how much the number of receipts has changed, and the new number.
static void AddReceipts(StatParams& params, GearType type, const char* change, int count) {
    auto key = LowerCase(NameOf(type));
    params.push_back({key + change, count});
    params.push_back({key + "_balance", Runtime::ResourceSettings().Receipts(type).Value()});
}

void StatModule::ReportMaterialEarned(const OrderedMap<GearType, int>& earned, Text source) {
    StatParams params{{P::source, source}};
    // Each type adds its own pair of entries. An empty map still sends the event, with just the
    // source.
    for (auto& [type, count] : earned) AddReceipts(params, type, "_earned", count);
    ReportAll(E::material_earned, std::move(params));
}

void StatModule::ReportMaterialSpend(GearType spendType, int count, Text reason) {
    StatParams params{{P::reason, reason}};
    AddReceipts(params, spendType, "_spend", count);
    ReportAll(E::material_spend, std::move(params));
}
