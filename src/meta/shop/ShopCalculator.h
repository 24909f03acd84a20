#pragma once

#include "state/currencies/CurrencyConverter.h"
#include "state/records/ShopData.h"

struct ShopCalculator {
    /// What the coins and parts of a roll are worth.
    static int CalculateAdaptiveGemsPrice(const ShopItemRewardData& reward) {
        return CurrencyConverter::CoinsToGems(reward.coinsCount) +
               CurrencyConverter::PiecesToGems(reward.pieceData ? reward.pieceData->count : 0);
    }
};
