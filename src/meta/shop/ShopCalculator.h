#pragma once

#include "state/currencies/CurrencyConverter.h"
#include "state/records/ShopData.h"

struct ShopCalculator {
    /// The value of a reward's coins and parts, in gems.
    static int CalculateAdaptiveGemsPrice(const ShopItemRewardData& reward) {
        return CurrencyConverter::CoinsToGems(reward.coinsCount) +
               CurrencyConverter::PiecesToGems(reward.pieceData ? reward.pieceData->count : 0);
    }
};
