#include "settings/balance/ShopItemBalanceData.h"

#include <charconv>

#include "engine/base/Letters.h"

std::optional<double> ShopItemPriceBalanceData::DefaultDollars() const {
    std::string text = defaultFiatCost;
    std::erase(text, '$');
    auto digits = Trimmed(text);
    double dollars = 0;
    auto [end, error] = std::from_chars(digits.begin(), digits.end(), dollars);
    return error == std::errc() && end == digits.end() ? std::optional(dollars) : std::nullopt;
}
