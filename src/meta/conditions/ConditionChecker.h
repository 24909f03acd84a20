#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "meta/conditions/CommonConditions.h"
#include "settings/balance/BalanceData.h"
#include "state/heroes/LaggingHeroData.h"

template <class T>
class ReactiveProperty;
struct ShopContext;

/// Whether a condition holds, and what its caller can make of that.
struct ConditionResult {
    std::shared_ptr<::LaggingHeroData> LaggingHeroData;  ///< whom an offer could help
    bool IsSatisfied = false;
    std::string TargetGearId;                             ///< the gear to point at
    std::vector<std::vector<std::string>> TargetGearIds;  ///< gear that can be fused with each other
    int achievementCurrentValue = 0, achievementTargetValue = 0;
};
/// Both must hold; everything else comes from the first that has it.
ConditionResult operator+(ConditionResult, const ConditionResult&);

/// Answers the conditions that the balance asks of the player's progress.
class ConditionChecker : public CommonConditions {
public:
    ConditionChecker(const EconomyBalanceData& economy, std::function<std::vector<std::string>()> getBoughtHeroes)
        : economy(economy), getBoughtHeroes(std::move(getBoughtHeroes)) {}

    ConditionResult CheckCommon(const ConditionBalanceData&, bool withoutOverride = false) const;
    /// One that the balance doesn't have never holds.
    ConditionResult CheckCommon(const std::string& conditionId, bool withoutOverride = false) const;
    /// All of them; those that the balance doesn't have aren't asked.
    ConditionResult CheckCommon(const std::vector<std::string>& conditionIds, bool withoutOverride = false) const;
    ConditionResult CheckCommon(const std::vector<const ConditionBalanceData*>&) const;

    /// The one common criterion that needs the shop.
    ConditionResult CheckGiftExist(const ConditionBalanceData&) const;

    /// Whether the shop may offer an item. Its own conditions and those of its group must be in the balance.
    ConditionResult CheckShop(const ShopItemBalanceData&) const;
    /// Only the conditions of the item that ask for a hero who lags.
    ConditionResult TryGetLaggingHeroData(const ShopItemBalanceData&) const;

    /// One condition: its common criteria, then those that only an offer can have.
    ConditionResult CheckAllShopConditions(const ConditionBalanceData&, const ShopItemBalanceData&) const;

    /// The shop tells of itself here. What asks about a shop that doesn't stand yet holds.
    struct Shop {
        const ShopContext* context = nullptr;
        const ReactiveProperty<int>* freeItemsCount = nullptr;
    } shop;

    /// From so many levels behind the player's strongest hero on, a hero lags.
    static constexpr int levelDeltaIsLagging = 2;
    /// Any one of the player's heroes that lag, or nullptr.
    std::shared_ptr<LaggingHeroData> GetLaggingHeroData() const;
    /// Nullptr when he doesn't lag.
    std::shared_ptr<LaggingHeroData> GetLaggingHeroData(const std::string& targetHero) const;
    static LaggingHeroData GetLaggingData(const std::string& heroName, const std::string& competitorName);
    /// The level that the hero could reach with his parts: the one that he has, since levels cost none.
    static int TheoryMaxLevelByParts(const std::string& heroName);

    // The debug panel decides conditions by hand
    void SetDebugConditionOverride(const std::string& conditionId, bool state) { overrides[conditionId] = state; }
    void ClearDebugConditionOverride() { overrides.clear(); }
    std::optional<bool> GetOverrideValue(const std::string& conditionId) const;

private:
    std::optional<bool> OverrideOf(const ConditionBalanceData&) const;
    ConditionResult CheckShopConditions(const std::vector<std::string>& ids, const ShopItemBalanceData&) const;
    bool IsBought(const std::string& hero) const;
    bool CheckAnyLaggingHero(std::shared_ptr<LaggingHeroData>& found) const;
    bool CheckLaggingHero(const std::string& hero, std::shared_ptr<LaggingHeroData>& found) const;
    bool CheckExistingHeroes(const ConditionBalanceData&) const;
    bool CheckUniqueSpecialOfferTargetHero(const ShopItemBalanceData&) const;
    bool CheckUnique(const ShopItemBalanceData&) const;

    const EconomyBalanceData& economy;
    mutable bool isRollingForCheck = false;  // a roll for a lagging hero asks the item's conditions in turn
    std::function<std::vector<std::string>()> getBoughtHeroes;
    std::map<std::string, bool> overrides;
};
