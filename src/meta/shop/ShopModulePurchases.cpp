/*
 * Takes a purchase from the player's request to the granted reward, the saved records and the
 * analytics. PurchaseIntent() checks the item, fixes the reward, and then spends currency itself
 * or hands over to PayWithAd() or PayInStore(). Successful payments meet in FinalizePurchase(),
 * which records and grants, reports, answers the callback and updates the shop, in that order. An
 * item that costs ad views takes the same path for each view, but only its count grows, until the
 * count is full and the next purchase grants the reward.
 */
#include <algorithm>

#include "core/GrantStep.h"
#include "engine/base/Guarded.h"
#include "engine/base/Number.h"
#include "meta/ads/AdvModule.h"
#include "meta/shop/ShopModule.h"
#include "meta/shop/items/ShopGoods.h"
#include "online/analytics/RewardStatData.h"
#include "online/analytics/StatModule.h"
#include "state/currencies/CurrencyModule.h"

void ShopModule::Answer(const PurchaseCallback& callback, const PurchaseResult& result) {
    if (callback) Guarded("the answer to a purchase", [&] { callback(result); });
}

// ---- Whether an item can be bought

bool ShopModule::CanBuy(ShopItemModelBase& item) {
    item.AvailableModel.UpdateModel();
    // Needed if the item has become available since the last update.
    if (!item.RewardModel.shopItemRewardData) item.RewardModel.UpdateModel();
    item.PriceModel.UpdateModel();  // needed because a gift isn't free any more after it was taken today
    // Runs last, when the reward and the price are up to date, and canBuy is read only after it.
    item.AvailableModel.UpdateModelLate();
    return item.AvailableModel.canBuy.Value();
}

std::string ShopModule::CantBuyReasonToText(CantBuyReason reason) {
    static const char* texts[] = {"", "No ad available", "No internet", "Not enough coins", "Not enough gems"};
    // The position of a reason in CantBuyReason picks its text, so both lists must keep the same
    // order. A value past the end gives an empty text instead of a read outside the array.
    return std::size_t(reason) < std::size(texts) ? texts[std::size_t(reason)] : "";
}

std::optional<Currency> ShopModule::CantBuyReasonToCurrency(CantBuyReason reason) {
    if (reason == CantBuyReason::NoEnoughSoft) return Currency::Soft;
    if (reason == CantBuyReason::NoEnoughHard) return Currency::Hard;
    return {};
}

// An item without an ad price is bought by any payment. With advPriceCount 3, a purchase at 0, 1
// or 2 saved views only adds a view. At 3 saved views the item is granted, and PayWithAd() doesn't
// show another ad for it.
bool ShopModule::GetFinallyPurchased(const ShopItemBalanceData& record) const {
    auto* views = context.Saved().cinemaData.Find(record.id);
    return record.price.advPriceCount == 0 || (views ? *views : 0) >= record.price.advPriceCount;
}

// ---- Payment

void ShopModule::PurchaseIntent(const std::string& id, PurchaseCallback callback) {
    auto item = FindItem(id);
    if (!item) throw Error("the shop has no item \"" + id + "\"");
    if (!CanBuy(*item)) {
        // Even with more coins, the player couldn't buy an item that isn't available, or that he has bought today. So
        // he isn't told that he lacks coins.
        bool isForSale = item->AvailableModel.exist.Value() && !item->AvailableModel.purchased.Value();
        auto reason = item->AvailableModel.GetCantBuyReason();
        auto lacks = isForSale ? CantBuyReasonToCurrency(reason) : std::nullopt;
        // Currency::Adv in this answer means that the player lacks neither coins nor gems.
        return Answer(callback, {false, false, CantBuyReasonToText(reason), lacks.value_or(Currency::Adv)});
    }
    // The reward is created now, as the shop shows it, because an update could change the item
    // while the player watches an ad.
    PurchaseResult result{.granted = ShopGoods::Make(item->ShopItemBalanceData, *item->RewardModel.shopItemRewardData),
                          .paidWith = item->PriceModel.currency.Value()};
    if (result.paidWith == Currency::Adv) return PayWithAd(item, std::move(callback), std::move(result));
    // The prepared result isn't passed on. GiveIAPReward() makes the reward again when the store
    // reports the payment.
    if (result.paidWith == Currency::Fiat) return PayInStore(item, std::move(callback));

    // Opened before the currency is spent. The step in FinalizePurchase() begins only after that,
    // so without this one the spending and the grant wouldn't belong to the same step.
    GrantStep step;
    if (result.paidWith != Currency::Free) {
        float price = item->PriceModel.priceValue;
        context.currencyModule.Spend(result.paidWith == Currency::Soft ? CurrencyType::Soft : CurrencyType::Hard,
                                     price);
        result.price = ToInt(price);
    }
    FinalizePurchase(item, callback, std::move(result));
}

void ShopModule::PayWithAd(const ShopItem& item, PurchaseCallback callback, PurchaseResult result) {
    auto& record = item->ShopItemBalanceData;
    if (record.price.advPriceCount >= 2 && GetFinallyPurchased(record)) return FinalizePurchase(item, callback, result);
    if (!context.advModule.CanShow(item->id, true).Value()) return Answer(callback, {false, false, "No adv available"});
    // The ad can end after the shop is gone, so `alive` is tested before `this` is used. Answer()
    // is static and can still reach the caller then. The item and the result are captured by copy,
    // so the reward stays the one that PurchaseIntent() fixed.
    context.advModule.Show(item->id, [this, alive = Ref<ShopModule>(this), item, callback, result](bool isWatched) {
        if (isWatched && alive)
            FinalizePurchase(item, callback, result);
        else
            Answer(callback, {false, false, "Advertising was interrupted"});
    });
}

// ---- Granting the reward

void ShopModule::FinalizePurchase(const ShopItem& item, const PurchaseCallback& callback, PurchaseResult result) {
    GrantStep step;
    auto [isFinal, applyLater] = GiveRewardModel(*item, result.granted);
    result.finallyPurchased = isFinal;
    if (isFinal) ReportFinalize(*item, result);
    // The callback runs before applyLater(), so that part of the reward isn't applied yet when the
    // caller gets the answer.
    Answer(callback, result);
    if (applyLater) applyLater();
    // Comes after GiveRewardModel(), which reads the count of views, and before UpdateShop(),
    // which then works with the saved data as the purchase leaves it.
    ClearAfterFinalize(item->ShopItemBalanceData, isFinal);
    UpdateShop({item});
}

std::pair<bool, std::function<void()>> ShopModule::GiveRewardModel(const ShopItemModelBase& item, ShopReward& goods) {
    // Must be asked before RecordBuy(), which adds a view. With 2 of 3 views saved, asking
    // afterwards would find 3 and grant the item one purchase too early.
    bool isFinal = GetFinallyPurchased(item.ShopItemBalanceData);
    RecordBuy(item.ShopItemBalanceData, isFinal);
    if (isFinal) return {true, ShopGoods(context.currencyModule, m_statModule).Give(goods)};
    // `goods` belongs to the caller's result. It is emptied so that the answer to a mere ad view
    // doesn't show a reward that wasn't given.
    goods = {};
    return {false, nullptr};
}

void ShopModule::RecordBuy(const ShopItemBalanceData& record, bool finallyPurchased) {
    auto& saved = context.Saved();
    auto& id = record.id;
    auto now = TimeUtils::Now();
    if (record.price.advPriceCount != 0) CountUp(saved.cinemaData[id]);
    if (record.type == ShopItemType::Special && record.specialOfferType == SpecialOfferType::Regular)
        if (auto* pick = saved.regularOffers.Find(id)) CountUp(pick->purchasedCount);
    // The views and the count of a regular offer above grow with each payment. The limits below
    // count completed purchases only, so a single ad view doesn't use up canBuyCount or the
    // purchase of the day.
    if (!finallyPurchased) return;
    if (record.availability.canBuyCount != 0) {
        // The time stamp is set by the first purchase on record; later ones raise only the count.
        if (!saved.purchasedLimited.contains(id)) saved.purchasedLimited[id] = {now, 0};
        CountUp(saved.purchasedLimited[id].purchasedCount);
    }
    if (record.availability.oneTimePerDay)
        saved.purchasedOneTimePerDay[id] = {now, 1, TimeUtils::LocalDay(double(now))};
    // For a boost, this record is all that is granted: the next start of the game activates the boost.
    if (record.type == ShopItemType::x2_loot || record.type == ShopItemType::unlim_energy)
        saved.metaBoosts[id] = {now, 0};
}

void ShopModule::ClearAfterFinalize(const ShopItemBalanceData& record, bool finallyPurchased) {
    if (!finallyPurchased) return;
    // RecordBuy() has counted the final purchase too, so 3 views have become 4. Without the
    // erasure the count would stay full, and an item that costs 3 views would be granted again
    // without an ad.
    context.Saved().cinemaData.erase(record.id);
    TimeUtils::SetIgnoreTimeCheck(false);
}

// ---- Reporting purchases to the analytics

void ShopModule::ReportFinalize(const ShopItemModelBase& item, const PurchaseResult& result) {
    for (auto report :
         {&ShopModule::ReportCurrencySpent, &ShopModule::ReportPurchaseType, &ShopModule::ReportCurrencyEarned})
        Guarded("the report of a purchase", [&] { (this->*report)(item, result); });
    // Raised for completed purchases only, and before FinalizePurchase() answers the callback, so
    // listeners hear of the purchase before the caller does.
    OnAnyPurchase.Raise();
}

// Coins go into the first number and gems into the second. Purchases that were free, or paid by ad
// or in the store, send nothing here.
void ShopModule::ReportCurrencySpent(const ShopItemModelBase& item, const PurchaseResult& result) {
    if (result.paidWith == Currency::Soft) m_statModule.ReportCurrencySpent(item.id, result.price, 0, 0, 0);
    if (result.paidWith == Currency::Hard) m_statModule.ReportCurrencySpent(item.id, 0, result.price, 0, 0);
}

void ShopModule::ReportPurchaseType(const ShopItemModelBase& item, const PurchaseResult& result) {
    if (result.paidWith == Currency::Adv)
        m_statModule.ReportPurchaseAd(item.id, NameOf(item.Category), NameOf(OpenShopOrigin));
}

void ShopModule::ReportCurrencyEarned(const ShopItemModelBase& item, const PurchaseResult& result) {
    auto& goods = result.granted;
    RewardStatData earned;
    earned.EnergyCount = goods.energyAmount;
    earned.CoinsCount = goods.softAmount;
    earned.GemsCount = goods.hardAmount;
    if (auto& pieces = goods.piecesModel; pieces.hasPieces())
        earned.HeroTokens[pieces.targetHeroName] = pieces.piecesAmount;
    // Loot boxes are reported by their contents: what their actions give is merged into the same
    // totals as the direct reward.
    for (auto& box : goods.lootboxesModel.lootboxes) earned.Merge(RewardStatData::Of(box.LootBoxActions));
    m_statModule.ReportCurrencyEarned(item.id, earned);
}
