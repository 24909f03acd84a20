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

/// What the shop and each of its items work with.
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

    // The shop fills these in
    std::vector<ShopItemBalanceData*> records = {};  ///< of the balance, without the faulty ones
    std::vector<std::string> notExistItems = {};     ///< offers and deals whose turn it isn't

    ShopData& Saved() const;
    ShopItemBalanceData* FindRecord(const std::string& id) const;
    bool IsHeldOut(const std::string& id) const;
};
