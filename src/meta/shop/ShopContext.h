#pragma once

#include <functional>
#include <string>
#include <vector>

class AdvModule;
enum class CharacterQuality;
class ConditionChecker;
class CurrencyModule;
struct EconomyBalanceData;
class IIAPService;
struct PlayerState;
class ResourcesProvider;
struct ShopData;
struct ShopItemBalanceData;

/// Data and modules that the shop shares with all its items.
struct ShopContext {
    EconomyBalanceData& economy;
    PlayerState& playerState;
    IIAPService& iapService;
    AdvModule& advModule;
    CurrencyModule& currencyModule;
    ConditionChecker& conditionChecker;
    const ResourcesProvider& resourcesProvider;
    std::vector<std::string> allHeroes;
    std::function<std::vector<std::string>()> existingHeroes;
    std::function<CharacterQuality(const std::string&)> checkQuality;

    /// The shop's records in the balance, without those that have errors. The shop sets this field and the next one.
    std::vector<ShopItemBalanceData*> records = {};
    std::vector<std::string> notExistItems = {};  ///< ids of offers and deals that aren't available now

    ShopData& Saved() const;
    ShopItemBalanceData* FindRecord(const std::string& id) const;
    bool IsExcluded(const std::string& id) const;
};
