#pragma once

#include <optional>

#include "core/events/ReactiveProperty.h"
#include "core/time/TimeUtils.h"
#include "engine/data/Type.h"

class AdvModule;
class PriceModel;
struct ShopContext;
struct ShopData;
struct ShopItemBalanceData;

enum class CantBuyReason { NoReason, NoAdAvailable, NoInternet, NoEnoughSoft, NoEnoughHard };
NAMES(CantBuyReason, NoReason, NoAdAvailable, NoInternet, NoEnoughSoft, NoEnoughHard)

/// Tells whether an item is offered, during which time, and whether it can be bought.
class AvailableModel {
public:
    using CantBuyReason = ::CantBuyReason;
    struct CanBuyResponse {
        CanBuyResponse(bool canBuy, CantBuyReason otherwise = CantBuyReason::NoReason)
            : canBuy(canBuy), cantBuyReason(canBuy ? CantBuyReason::NoReason : otherwise) {}
        bool canBuy;
        CantBuyReason cantBuyReason;
    };

    AvailableModel(const ShopContext&, ShopItemBalanceData&);

    ReactiveProperty<bool> exist, canBuy;
    ReactiveProperty<bool> purchased;  ///< true: bought today, or as many times as allowed
    std::optional<DateTime> availableAt, expiresAt;
    /// Whether the next UpdateModelLate() can set `exist`; if not, reward and price aren't updated.
    bool willExistSoon = false;
    ReactiveProperty<bool> limitedPurchaseCount;
    ReactiveProperty<int> purchasedCount, maxPurchaseCount;

    CantBuyReason GetCantBuyReason() const;  ///< recalculated by each call

    /// Updates everything that doesn't depend on the price. When the item is offered for the first time, this starts
    /// the time for which it is available.
    void UpdateModel();
    /// Sets the price model of the item, and calls UpdateModelLate(), which needs it.
    void UpdateLate(const PriceModel&);
    void UpdateModelLate();

    /// Whether the item can be offered now. Ignores its conditions, and whether it was chosen for today. If the
    /// AdvModule is nullptr, also ignores whether an ad can be shown.
    static bool CalculateExist(ShopItemBalanceData&, ShopData&, const AdvModule*);
    static std::optional<DateTime> CalculateExpiresAt(const ShopItemBalanceData&, const ShopData&);
    /// If the item is available only after a delay, the first call starts this delay.
    static std::optional<DateTime> CalculateAvailableAt(ShopItemBalanceData&, ShopData&);
    static int CanBuyMoreTimes(const ShopItemBalanceData&, const ShopData&);
    static bool CalculatePurchased(const ShopItemBalanceData&, const ShopData&);
    /// The midnight when a gift ends, or when an item that was bought today can be bought again. Empty for other items.
    std::optional<DateTime> EndOfDay() const;
    static CanBuyResponse GetCanBuy(const ShopContext&, const ShopItemBalanceData&, const PriceModel&);

private:
    bool IsOnOffer() const;
    bool IsInTime() const;
    void UpdateCounters();
    void OccupyPlace();

    const ShopContext& context;
    ShopItemBalanceData& record;
    const PriceModel* priceModel = nullptr;
    Disposables disposables;
};
