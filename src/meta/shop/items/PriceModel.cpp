/*
 * Turns the price settings of an item into a currency, an amount and the text for its button.
 * UpdateModel() picks one kind of price and hands it to the matching setter. It needs a rolled
 * reward and an item that will be offered, so AvailableModel and RewardModel must be updated
 * first. AvailableModel in turn reads currency and priceValue to decide whether the player can
 * pay.
 */
#include "meta/shop/items/PriceModel.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/NumberIn.h"
#include "engine/text/Terms.h"
#include "meta/ads/AdvModule.h"
#include "meta/shop/ShopCalculator.h"
#include "meta/shop/ShopContext.h"
#include "meta/shop/items/AvailableModel.h"
#include "meta/shop/items/RewardModel.h"
#include "online/kits/IIAPService.h"
#include "settings/balance/ShopItemBalanceData.h"

PriceModel::PriceModel(const ShopContext& context, const ShopItemBalanceData& record, const RewardModel& reward,
                       const AvailableModel& available)
    : context(context), record(record), reward(reward), available(available) {
    UpdateModel();
}

// An item can borrow the price of another one by its id. If that id isn't found, the item's own
// price is used.
const ShopItemBalanceData& PriceModel::Source() const {
    auto* pointedAt = record.price.pricePointer.empty() ? nullptr : context.FindRecord(record.price.pricePointer);
    return pointedAt ? *pointedAt : record;
}

void PriceModel::UpdateModel() {
    if (!available.willExistSoon || !reward.shopItemRewardData) return;
    auto& item = Source();
    auto& asked = item.price;
    // An item without a price in money, coins or gems is free at first, and costs an ad once it
    // counts as purchased.
    auto isAgainForAd = [&] {
        return context.advModule.CanShowIgnoreAdAvailable(item.id) &&
               AvailableModel::CalculatePurchased(item, context.Saved());
    };
    // The first kind that fits wins, so coins hide a price in gems, and an ad is asked for only if
    // neither is set. The adaptive price comes from this item's own reward, even if the settings
    // are borrowed.
    if (asked.adaptiveGemsPrice)
        SetAmount(Currency::Hard, float(ShopCalculator::CalculateAdaptiveGemsPrice(reward.shopItemRewardData.value())));
    else if (asked.fiat)
        SetStorePrice(asked);
    else if (asked.coins >= 1)
        SetAmount(Currency::Soft, float(asked.coins));
    else if (asked.gems >= 1 && item.type == ShopItemType::Chest)
        SetChestPrice(item);
    else if (asked.gems >= 1)
        SetAmount(Currency::Hard, float(asked.gems));
    else if (asked.adv || isAgainForAd())
        SetAdPrice(item);
    else
        SetFree();
}

/// The number in a price such as "1 234,50 €".
static std::optional<float> AmountIn(std::string_view price) {
    std::string digits;
    // Spaces and currency signs are dropped and a comma becomes a point, so "1 234,50 €" is read
    // as "1234.50".
    for (char letter : price)
        if ((letter >= '0' && letter <= '9') || letter == '.' || letter == ',') digits += letter == ',' ? '.' : letter;
    return NumberIn<float>(digits);
}

void PriceModel::SetStorePrice(const ShopItemPriceBalanceData& asked) {
    auto& store = context.iapService;
    std::string text = store.IsReady().Value() ? store.GetPriceString(asked.fiatId) : "";
    if (text.empty()) text = asked.defaultFiatCost;
    if (asked.fiatDiscountFraction) {  // set first, because the view of the item reads it when `price` changes
        // The shown price is what remains after the discount: 7.50 with a fraction of 0.25 gives
        // 7.50 / 0.75, so "10.00".
        if (auto number = AmountIn(text))
            PriceBeforeDiscount = fmt::format("{:.2f}", *number / (1 - *asked.fiatDiscountFraction));
        else
            Log::Error(fmt::format("Cant set price before discount: \"{}\" of {} is no number", text, record.id));
    }
    currency.SetValue(Currency::Fiat);
    price.SetValue(text);
    // Replaces the default text when the store becomes ready. That update comes through here
    // again, and without the flag each one would add another subscription.
    if (!std::exchange(m_subscribeDone, true))
        disposables += store.IsReady().Subscribe([this](bool) { UpdateModel(); });
}

void PriceModel::SetAmount(Currency of, float amount) {
    // Set before the two properties, so that whoever is notified by them already finds the new
    // amount.
    priceValue = amount;
    currency.SetValue(of);
    price.SetValue(fmt::format("{}", amount));
}

void PriceModel::SetChestPrice(const ShopItemBalanceData& item) {
    // The first box with a count of at least 0 sets the price, and later ones are ignored.
    for (auto& [key, box] : item.reward->lootBoxes)
        if (box.count >= 0) return SetAmount(Currency::Hard, LootboxesModel::BoxOf(box).settings.priceGems);
    currency.SetValue(Currency::Hard);
}

void PriceModel::SetAdPrice(const ShopItemBalanceData& item) {
    currency.SetValue(Currency::Adv);
    auto text = Engine::Terms().Find("common.watch");
    // With 2 of 5 ads watched, "2/5" is added on a second line. Without saved views, it starts at
    // 0.
    if (item.category == ShopCategory::Cinema && item.price.advPriceCount != 0) {
        auto* views = context.Saved().cinemaData.Find(item.id);
        adTicketsCount.SetValue(views ? *views : 0);
        text += fmt::format("\n{}/{}", adTicketsCount.Value(), item.price.advPriceCount);
    }
    price.SetValue(text);
}

void PriceModel::SetFree() {
    currency.SetValue(Currency::Free);
    price.SetValue("");
}
