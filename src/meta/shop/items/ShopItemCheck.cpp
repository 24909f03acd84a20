/*
 * Checks one item's record against the balance and against the records accepted before it, and
 * throws at the first fault. CheckShopItem tests the id and the presence of a reward first,
 * because the later checks use both without asking again. The item itself must not be in
 * `context.records` yet, or it would be reported as its own duplicate.
 */
#include "meta/shop/items/ShopItemCheck.h"

#include <fmt/format.h>

#include <algorithm>

#include "meta/rewards/GearHelper.h"
#include "meta/shop/ShopContext.h"
#include "meta/shop/items/ShopReward.h"
#include "settings/balance/BalanceData.h"
#include "settings/catalogue/GameObjects.h"

// Require(false, "there is no gear", "x1") throws the text: there is no gear "x1". With an empty
// name, the fault stands alone.
static void Require(bool holds, std::string_view fault, std::string_view name = {}) {
    if (!holds) throw Error(name.empty() ? std::string(fault) : fmt::format("{} \"{}\"", fault, name));
}

static void CheckItemReward(const ShopContext& context, const ShopItemRewardBalanceData& reward) {
    for (auto& [key, box] : reward.lootBoxes) LootboxesModel::BoxOf(box);
    for (auto& gear : reward.gears) Require(GearHelper::FindGear(gear.id), "there is no gear", gear.id);
    for (auto& [key, booster] : reward.preBoosters)
        Require(PreboostersTypeParser::Convert(booster.id) != nullptr, "there is no pre-booster", booster.id);
    auto& hero = reward.pieces.targetHero;
    Require(hero.empty() || std::ranges::count(context.allHeroes, hero) > 0, "there is no hero", hero);
}

static void CheckItemPrice(const ShopContext& context, const ShopItemBalanceData& item) {
    auto& price = item.price;
    auto isItsPlacement = [&](auto& place) { return NameOf(place.first) == item.id; };
    Require(!price.adv || std::ranges::any_of(context.economy.adPlaces, isItsPlacement), "its ad has no placement");
    Require(!price.fiat || !price.fiatId.empty(), "it names no product of the store");
    // A delivered payment names its product and not the item, so two items with the same product
    // couldn't be told apart.
    for (auto* other : context.records)
        Require(!price.fiat || other->price.fiatId != price.fiatId, "another item is the product", price.fiatId);
    // A chest for 50 gems and 0 coins is priced by its box, so the first box needs a gem price
    // above 0. With 50 gems and 10 coins, this check is skipped.
    bool isPricedByBox = item.type == ShopItemType::Chest && price.gems >= 1 && price.coins < 1 && !price.fiat;
    if (auto& boxes = item.reward->lootBoxes; isPricedByBox && !boxes.empty())
        Require(LootboxesModel::BoxOf(boxes.begin()->second).settings.priceGems > 0, "its box has no price in gems");
}

static void CheckItemConditions(const EconomyBalanceData& economy, const ShopItemBalanceData& item) {
    // This is a copy, because the conditions of the group are appended to it and the record must
    // stay unchanged. An item without conditions of its own doesn't have its group looked up.
    auto ids = item.availability.conditions;
    if (!ids.empty() && !item.group.empty()) {
        Require(economy.groups.contains(item.group), "there is no group", item.group);
        std::ranges::copy(economy.groups.At(item.group).conditions, std::back_inserter(ids));
    }
    for (auto& id : ids) Require(economy.conditions.contains(id), "there is no condition", id);
}

void CheckShopItem(const ShopContext& context, const ShopItemBalanceData& item) {
    Require(!item.id.empty(), "it has no id");
    Require(!context.FindRecord(item.id), "another item has its id");
    Require(item.reward.has_value(), "it has no reward");
    CheckItemReward(context, *item.reward);
    CheckItemPrice(context, item);
    CheckItemConditions(context.economy, item);
}
