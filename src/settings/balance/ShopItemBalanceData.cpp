/*
 * Turns a price text into a number: "$4.99" loses its dollar sign and gives 4.99.
 */
#include "settings/balance/ShopItemBalanceData.h"

#include "engine/base/Letters.h"
#include "engine/base/NumberIn.h"

std::optional<double> ShopItemPriceBalanceData::DefaultDollars() const {
    std::string text = defaultFiatCost;
    std::erase(text, '$');
    return NumberIn<double>(Trimmed(text));
}
