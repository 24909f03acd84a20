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

/// Whether an item is in the shop, from when and until when, and whether it can be bought.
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
    ReactiveProperty<bool> purchased;  ///< for today, or as often in a row as he may
    std::optional<DateTime> availableAt, expiresAt;
    bool willExistSoon = false;  ///< reward and price are worked out only while this holds
    ReactiveProperty<bool> limitedPurchaseCount;
    ReactiveProperty<int> purchasedCount, maxPurchaseCount;

    CantBuyReason GetCantBuyReason() const;  ///< asked anew

    /// What needs no price. The first time that the item exists, its clock starts.
    void UpdateModel();
    /// Gives it its price; before that `UpdateModelLate` does nothing.
    void UpdateLate(const PriceModel&);
    void UpdateModelLate();

    /// Without asking its conditions or whose turn it is; without an ad module, also not the ad's gate.
    static bool CalculateExist(ShopItemBalanceData&, ShopData&, const AdvModule*);
    static std::optional<DateTime> CalculateExpiresAt(const ShopItemBalanceData&, const ShopData&);
    /// A delay runs from the first time that this is asked.
    static std::optional<DateTime> CalculateAvailableAt(ShopItemBalanceData&, ShopData&);
    static int CanBuyMoreTimes(const ShopItemBalanceData&, const ShopData&);
    static bool CalculatePurchased(const ShopItemBalanceData&, const ShopData&);
    /// When the day turns for an item that goes with the days; nothing for one that doesn't.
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
