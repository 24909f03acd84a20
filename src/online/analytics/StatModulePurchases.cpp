/*
 * Reports the steps of a purchase, from its start to success or failure. The store's product is
 * matched to a shop item in the balance, which supplies the category and the default price in
 * dollars. A completed purchase goes out three ways: to attribution, as revenue and as a common
 * event.
 */
#include <fmt/format.h>

#include "core/Constants.h"
#include "online/analytics/StatModule.h"
#include "online/kits/IIAPService.h"
#include "settings/balance/BalanceData.h"

using E = Constants::Statistic::EventNames;
using P = Constants::Statistic::ParamNames;

// Returns the first item whose store id matches, or null if there is none. The pointer leads into
// `economy`, so it's valid only as long as that is.
static const ShopItemBalanceData* ItemSoldAs(const StoreProduct& product, const EconomyBalanceData& economy) {
    for (auto& [key, item] : economy.shopItems)
        if (item.price.fiatId == product.id) return &item;
    return nullptr;
}

static std::optional<double> DefaultDollars(const ShopItemBalanceData* item) {
    return item ? item->price.DefaultDollars() : std::nullopt;
}

static StatParams PurchaseParams(const PurchaseData& purchase, const EconomyBalanceData& economy) {
    auto& product = purchase.Product;
    auto* item = ItemSoldAs(product, economy);
    // An unknown product still gets reported, with an empty type and a price of 0 dollars.
    return {{P::product_id, product.id},
            {P::product_type, item ? NameOf(item->category) : ""},
            {P::local_currency, product.isoCurrencyCode},
            {P::local_price, product.localizedPrice},
            {P::usd_default_price, DefaultDollars(item).value_or(0)},
            {P::trigger, purchase.Trigger}};
}

void StatModule::ReportStartPurchase(const PurchaseData& purchase) {
    ReportAll(E::purchase_start, PurchaseParams(purchase, economy));
}

void StatModule::ReportPurchaseComplete(const PurchaseData& purchase) {
    auto& product = purchase.Product;
    ReportAF(E::purchase_complete, {{P::id, product.id},
                                    {"af_currency", product.isoCurrencyCode},
                                    {"af_revenue", fmt::format("{}", product.localizedPrice)},
                                    {"af_quantity", 1}});
    ReportPurchase(purchase);
    ReportAll(E::purchase_complete, PurchaseParams(purchase, economy));
}

void StatModule::ReportPurchase(const PurchaseData& purchase) {
    auto& product = purchase.Product;
    try {
        auto dollars = DefaultDollars(ItemSoldAs(product, economy));
        // Unlike the event parameters, revenue must not fall back to 0. The throw ends in the
        // catch below, which logs it and lets ReportPurchaseComplete go on to its last report.
        if (!dollars) throw Error("the balance has no price in dollars for it");
        m_statService.ReportRevenue(product.id, *dollars, product.receipt, purchase.Signature);
    } catch (...) {
        Log::Caught("the revenue of " + product.id);
    }
}

void StatModule::ReportFailPurchase(const PurchaseData& purchase) {
    auto params = PurchaseParams(purchase, economy);
    params.push_back({P::fail_reason, purchase.FailReason});
    ReportAll(E::purchase_fail, std::move(params));
}

void StatModule::ReportPurchaseAd(Text id, Text category, Text trigger) {
    ReportAll(E::purchase_ad, {{P::product_id, id}, {P::product_type, category}, {P::trigger, trigger}});
}
