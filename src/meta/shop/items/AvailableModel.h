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

/// Whether an item is offered, from when until when, and whether it can be bought.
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
    ReactiveProperty<bool> purchased;  ///< for today, or as many times as allowed
    std::optional<DateTime> availableAt, expiresAt;
    bool willExistSoon = false;  ///< reward and price are updated only while this is true
    ReactiveProperty<bool> limitedPurchaseCount;
    ReactiveProperty<int> purchasedCount, maxPurchaseCount;

    CantBuyReason GetCantBuyReason() const;  ///< recalculated at each call

    /// Updates everything that doesn't depend on the price. When the item is offered for the first time, its time
    /// window starts.
    void UpdateModel();
    /// Sets the item's price model, which `UpdateModelLate` needs.
    void UpdateLate(const PriceModel&);
    void UpdateModelLate();

    /// Ignores the item's conditions and the shop's rotations; with a nullptr, also whether an ad may be shown.
    static bool CalculateExist(ShopItemBalanceData&, ShopData&, const AdvModule*);
    static std::optional<DateTime> CalculateExpiresAt(const ShopItemBalanceData&, const ShopData&);
    /// A delay starts when this is first called.
    static std::optional<DateTime> CalculateAvailableAt(ShopItemBalanceData&, ShopData&);
    static int CanBuyMoreTimes(const ShopItemBalanceData&, const ShopData&);
    static bool CalculatePurchased(const ShopItemBalanceData&, const ShopData&);
    /// When the current day ends for the item; nothing for items that don't depend on the day.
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
