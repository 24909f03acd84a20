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

/// Whether a condition holds, with data for the caller.
struct ConditionResult {
    std::shared_ptr<::LaggingHeroData> LaggingHeroData;  ///< a hero whom an offer could help
    bool IsSatisfied = false;
    std::string TargetGearId;                             ///< gear that a tutorial can point at
    std::vector<std::vector<std::string>> TargetGearIds;  ///< gear that can be fused with each other
    int achievementCurrentValue = 0, achievementTargetValue = 0;
};
/// Holds when both hold; other fields are taken from the first that has them.
ConditionResult operator+(ConditionResult, const ConditionResult&);

/// Checks the balance's conditions on the player's progress.
class ConditionChecker : public CommonConditions {
public:
    ConditionChecker(const EconomyBalanceData& economy, std::function<std::vector<std::string>()> getBoughtHeroes)
        : economy(economy), getBoughtHeroes(std::move(getBoughtHeroes)) {}

    ConditionResult CheckCommon(const ConditionBalanceData&, bool withoutOverride = false) const;
    /// An unknown condition never holds.
    ConditionResult CheckCommon(const std::string& conditionId, bool withoutOverride = false) const;
    /// All of them must hold; unknown ones are ignored.
    ConditionResult CheckCommon(const std::vector<std::string>& conditionIds, bool withoutOverride = false) const;
    ConditionResult CheckCommon(const std::vector<const ConditionBalanceData*>&) const;

    /// Part of the common criteria, but needs the shop.
    ConditionResult CheckGiftExist(const ConditionBalanceData&) const;

    /// Whether the shop may offer an item. Throws when the balance lacks one of the conditions of the item or its
    /// group.
    ConditionResult CheckShop(const ShopItemBalanceData&) const;
    /// Checks only those conditions of the item that ask for a lagging hero.
    ConditionResult TryGetLaggingHeroData(const ShopItemBalanceData&) const;

    /// Checks one condition: the common criteria and those that only shop items have.
    ConditionResult CheckAllShopConditions(const ConditionBalanceData&, const ShopItemBalanceData&) const;

    /// Set by the shop. Until then, criteria about the shop hold.
    struct Shop {
        const ShopContext* context = nullptr;
        const ReactiveProperty<int>* freeItemsCount = nullptr;
    } shop;

    /// A hero is lagging when this many levels or more behind the player's strongest hero.
    static constexpr int levelDeltaIsLagging = 2;
    /// A random one of the player's lagging heroes, or nullptr.
    std::shared_ptr<LaggingHeroData> GetLaggingHeroData() const;
    /// Nullptr when the hero isn't lagging.
    std::shared_ptr<LaggingHeroData> GetLaggingHeroData(const std::string& targetHero) const;
    static LaggingHeroData GetLaggingData(const std::string& heroName, const std::string& competitorName);
    /// The highest level that the hero's parts allow: the present one, since levels cost no parts.
    static int TheoryMaxLevelByParts(const std::string& heroName);

    // The debug panel can override conditions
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
    mutable bool isRollingForCheck = false;  // rolling a reward may check the item's conditions again
    std::function<std::vector<std::string>()> getBoughtHeroes;
    std::map<std::string, bool> overrides;
};
