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

/// The data and modules that the shop and all its items use.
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

    // Filled in by the shop
    std::vector<ShopItemBalanceData*> records = {};  ///< the balance's records, without faulty ones
    std::vector<std::string> notExistItems = {};     ///< ids of offers and deals that aren't offered at present

    ShopData& Saved() const;
    ShopItemBalanceData* FindRecord(const std::string& id) const;
    bool IsExcluded(const std::string& id) const;
};
