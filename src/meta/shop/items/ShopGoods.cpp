/*
 * Turns a rolled shop item into a reward and hands it to the player. Make comes first and throws
 * while nothing has been added yet; Give then adds currencies, pieces, gear, receipts and boosts
 * at once, relying on the lookups that Make has already tried. The content of the chests is held
 * back in the function that Give returns, so a caller who drops that function loses the content.
 */
#include "meta/shop/items/ShopGoods.h"

#include "core/Runtime.h"
#include "engine/base/Guarded.h"
#include "meta/rewards/GearHelper.h"
#include "meta/rewards/GivePreboosterHelper.h"
#include "online/analytics/StatModule.h"
#include "state/currencies/CurrencyModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

ShopReward ShopGoods::Make(const ShopItemBalanceData& item, const ShopItemRewardData& roll) {
    ShopReward goods(item, roll);
    // The roll may have been saved with an older balance, and contain gear, receipts or
    // heroes that don't exist any more.
    for (auto& gear : goods.gears)
        if (!GearHelper::FindGear(gear.id) || !IsEnumerator(gear.quality))
            throw Error("Gear " + gear.id + " not found");
    // The results are dropped. These are the lookups that AddReceipts and AddPieces make later,
    // tried here before anything has been added.
    for (auto& [type, count] : goods.receipts) Runtime::ResourceSettings().Receipts(type);
    if (auto& hero = goods.piecesModel.targetHeroName; !hero.empty()) Runtime::ResourceSettings().MagicParts(hero);
    return goods;
}

std::function<void()> ShopGoods::Give(ShopReward& goods) {
    AddEnergy(goods.energyAmount);
    AddHard(goods.hardAmount);
    AddSoft(goods.softAmount);
    AddPieces(goods.piecesModel.piecesAmount, goods.piecesModel.targetHeroName);
    auto applyLater = AddLootboxIncome(goods.lootboxesModel);
    AddGears(goods);
    AddReceipts(goods);
    AddBoosts(goods);
    return applyLater;
}

void ShopGoods::AddEnergy(int amount) {
    Runtime::ResourceSettings().AddEnergy(amount);
}
void ShopGoods::AddHard(int amount) {
    currencyModule.Receive(CurrencyType::Hard, float(amount));
}
void ShopGoods::AddSoft(int amount) {
    currencyModule.Receive(CurrencyType::Soft, float(amount));
}
void ShopGoods::AddPieces(int amount, const std::string& heroName) {
    if (amount > 0 && !heroName.empty()) Runtime::ResourceSettings().MagicParts(heroName).Add(float(amount));
}

std::function<void()> ShopGoods::AddLootboxIncome(LootboxesModel& boxes) {
    std::vector<std::function<void()>> grants;
    for (auto& box : boxes.lootboxes) {
        Runtime::PlayerState().economyData->IncrementLootBoxCountByRootName(box.LootBox.settings.root);
        for (auto& action : box.LootBoxActions) {
            // The grant is collected before the action is overwritten by one that does nothing, so
            // opening the chest later doesn't grant its content a second time. The returned
            // function holds copies and no longer needs the boxes, but it grants again whenever it
            // is called again.
            if (action.Apply) grants.push_back(action.Apply);
            action = {action.data, [] {}, true};
        }
    }
    return [grants] {
        for (auto& grant : grants) grant();
    };
}

void ShopGoods::AddGears(const ShopReward& goods) {
    for (auto& [id, quality] : goods.gears) {
        auto gear = GearHelper::AddGear(*GearHelper::FindGear(id), quality);
        // A failing report must not keep the gear after it from being added.
        Guarded("the report of bought gear", [&] { statModule.ReportEquipItemGet(*gear, "shop"); });
    }
}

void ShopGoods::AddReceipts(const ShopReward& goods) {
    for (auto& [type, count] : goods.receipts) Runtime::ResourceSettings().Receipts(type).Add(float(count));
}

void ShopGoods::AddBoosts(const ShopReward& goods) {
    GivePreboosterHelper::Give(goods.preBustersModel.preBoosters);
}
