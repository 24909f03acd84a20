/*
 * Plays a store with test money, whose payments are kept in a local file. Opening loads them,
 * announces the store and delivers those not yet confirmed. Buy shows a sheet, Pay records the
 * payment and delivers it after a delay, and Confirm marks it as done. Listeners learn results
 * through the signals `opened`, `openFailed`, `purchased` and `failed`. Amounts are counted in
 * whole cents.
 */
#include "meta/shop/store/TestStore.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <random>

#include "core/GameServices.h"
#include "core/time/TimeUtils.h"
#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/base/Number.h"
#include "engine/system/Files.h"
#include "meta/shop/ShopFormatter.h"
#include "meta/shop/store/StoreReceipt.h"
#include "meta/shop/store/TestStoreSheet.h"
#include "settings/balance/BalanceData.h"
#include "settings/balance/DataReader.h"
#include "settings/schema/HeroRunSettings.h"

// 499 becomes "Test 4.99" and 5 becomes "Test 0.05".
static std::string PlayMoney(int cents) {
    return fmt::format("Test {}.{:02}", cents / 100, cents % 100);
}

std::optional<TestStore::Listing> TestStore::PricesOfBalance(const std::string& product) {
    // An item that names the product but has no dollar price is passed over. Rounding is needed
    // because 4.35 * 100 comes out slightly below 435 and would lose a cent if it were cut off.
    for (auto& [key, item] : GameServices::Instance().balanceData->economyBalanceData.shopItems)
        if (auto dollars = item.price.fiatId == product ? item.price.DefaultDollars() : std::nullopt)
            return Listing{ShopFormatter::GetTitle(item.id), ToInt(std::round(*dollars * 100))};
    return {};
}

// ---- Saved payments

std::vector<TestStore::Payment> TestStore::ReadPayments() {
    if (!Engine::Files().Exists(paymentsFile)) return {};
    return DataReader::Deserialize<std::vector<Payment>>(Engine::Files().Read(paymentsFile), paymentsFile);
}

void TestStore::WritePayments(std::vector<Payment> payments) {
    // The file is written first. If that throws, the list in memory still matches what was saved
    // before.
    Engine::Files().Write(paymentsFile, DataReader::Serialize(payments));
    allPayments = std::move(payments);
}

int TestStore::CentsLeft() const {
    auto monday = TimeUtils::GetStampFromTime(TimeUtils::PreviousDayOfWeek(DayOfWeek::Monday, 0));
    int left = weeklyCents;
    // With 1000 cents a week, payments of 600 and 700 leave 400 and then 0, because a payment
    // can't take more than is left. Negative amounts count as 0, and payments before Monday don't
    // count.
    for (auto& payment : allPayments)
        if (double(payment.time) >= monday) left -= std::clamp(payment.cents, 0, left);
    return left;
}

// ---- Selling

Routine TestStore::Opening(std::vector<std::string> products) {
    co_await NextFrame();
    if (EngineLocal<Faults>().neverReady) co_return;
    try {
        if (EngineLocal<Faults>().failsToOpen) throw Error("a test has closed the store");
        allPayments = ReadPayments();
    } catch (const std::exception& error) {
        Log::Warning(std::string("the test store: ") + error.what());
        openFailed.Raise("PurchasingUnavailable");
        co_return;
    }
    // This comes before `opened`, because Find returns nothing for a product that isn't on sale,
    // and listeners may ask for prices at once.
    onSale = std::move(products);
    opened.Raise();
    // The loop runs over a copy, because a listener may call Confirm during Deliver, and that
    // replaces `allPayments`.
    for (auto& payment : std::vector(allPayments))
        if (!payment.isConfirmed) Deliver(payment);
}

std::optional<IStore::Product> TestStore::Find(const std::string& product) const {
    auto listing = std::ranges::count(onSale, product) > 0 ? priceList(product) : std::nullopt;
    if (!listing) return {};
    return Product{PlayMoney(listing->cents), "XTS", listing->cents / 100.0};
}

void TestStore::Buy(const std::string& product) {
    auto listed = Find(product);
    if (!listed) return failed.Raise(product, "ProductUnavailable");
    auto& shown = TestStoreSheet::Show(priceList(product)->title, listed->priceText, PlayMoney(CentsLeft()),
                                       priceList(product)->cents <= CentsLeft());
    // The subscription to an earlier sheet is dropped, so closing that one no longer pays or
    // fails. The product is captured by value because the answer comes after Buy has returned.
    sheet.Dispose();
    sheet += shown.OnClosed.Subscribe([this, product](bool buys) {
        if (buys)
            Run(Pay(product));
        else
            failed.Raise(product, userCancelled);
    });
}

/// Doesn't use Engine::Random(), whose seed is set by scripts, because the ids must be unique on all devices.
static std::string NewTransaction() {
    std::random_device device;
    // Each number is padded to 8 hexadecimal digits, so an id is "test-" and 16 digits.
    return fmt::format("test-{:08x}{:08x}", device(), device());
}

// The product is taken by value, because the routine goes on after its caller's string may be
// gone.
Routine TestStore::Pay(std::string product) {
    Payment payment{NewTransaction(), product, priceList(product).value().cents, TimeUtils::Now()};
    // The money left is checked again here, whatever the sheet has shown. A fault set by a test
    // takes precedence over it.
    std::string refusal = EngineLocal<Faults>().failsToPay ? "Unknown"
                          : payment.cents > CentsLeft()    ? "PaymentDeclined"
                                                           : "";
    try {
        // The payment is saved before the wait. If the game ends before it is delivered or
        // confirmed, Opening finds it unconfirmed and delivers it at the next start.
        auto payments = allPayments;
        payments.push_back(payment);
        if (refusal.empty()) WritePayments(payments);
    } catch (...) {
        Log::Caught("saving the test store's payments");
        refusal = "Unknown";
    }
    co_await RealSeconds(EngineLocal<Faults>().answerSeconds);
    if (refusal.empty())
        Deliver(payment);
    else
        failed.Raise(product, refusal);
}

void TestStore::Deliver(const Payment& payment) {
    // The payment is nested as JSON text in the payload, and the payload as text in the receipt.
    // SignatureIn unpacks the same two layers and finds the empty signature.
    GooglePlayPayload payload{DataReader::Serialize(payment), ""};
    StoreReceiptModel receipt{"TestStore", payment.transaction, DataReader::Serialize(payload)};
    purchased.Raise({payment.product, payment.transaction, DataReader::Serialize(receipt)});
}

void TestStore::Confirm(const Purchase& purchase) {
    auto payments = allPayments;
    // A confirmed payment stays confirmed, and an unknown transaction changes none of them.
    for (auto& payment : payments) payment.isConfirmed |= payment.transaction == purchase.transaction;
    WritePayments(std::move(payments));
}
