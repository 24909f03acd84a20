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

/// Whether a condition is satisfied, and data that the caller can use.
struct ConditionResult {
    std::shared_ptr<::LaggingHeroData> LaggingHeroData;  ///< a hero who needs upgrades, for an offer in the shop
    bool IsSatisfied = false;
    std::string TargetGearId;                             ///< gear to which a tutorial can point
    std::vector<std::vector<std::string>> TargetGearIds;  ///< groups of gear that can be fused
    int achievementCurrentValue = 0, achievementTargetValue = 0;
};
/// Satisfied when both results are. Each other field has the value of the first result that contains one.
ConditionResult operator+(ConditionResult, const ConditionResult&);

/// Checks the conditions that the balance defines.
class ConditionChecker : public CommonConditions {
public:
    ConditionChecker(const EconomyBalanceData& economy, std::function<std::vector<std::string>()> getBoughtHeroes)
        : economy(economy), getBoughtHeroes(std::move(getBoughtHeroes)) {}

    ConditionResult CheckCommon(const ConditionBalanceData&, bool withoutOverride = false) const;
    /// An unknown condition is never satisfied.
    ConditionResult CheckCommon(const std::string& conditionId, bool withoutOverride = false) const;
    /// Checks whether all these conditions are satisfied. Unknown ones are ignored.
    ConditionResult CheckCommon(const std::vector<std::string>& conditionIds, bool withoutOverride = false) const;
    ConditionResult CheckCommon(const std::vector<const ConditionBalanceData*>&) const;

    // One of the common criteria. It is checked in this class because it needs the shop.
    ConditionResult CheckGiftExist(const ConditionBalanceData&) const;

    /// Whether the shop can offer the item. Throws when a condition of the item or of its
    /// group is missing in the balance.
    ConditionResult CheckShop(const ShopItemBalanceData&) const;
    /// Like CheckShop(), but checks only the conditions that ask for a lagging hero.
    ConditionResult TryGetLaggingHeroData(const ShopItemBalanceData&) const;

    /// Checks one condition, including the criteria that only exist for shop items.
    ConditionResult CheckAllShopConditions(const ConditionBalanceData&, const ShopItemBalanceData&) const;

    /// Set by the shop. While it is empty, all criteria about the shop are satisfied.
    struct Shop {
        const ShopContext* context = nullptr;
        const ReactiveProperty<int>* freeItemsCount = nullptr;
    } shop;

    /// A hero is "lagging" when he is at least this many levels below the player's strongest hero.
    static constexpr int levelDeltaIsLagging = 2;
    /// One of the player's lagging heroes, chosen at random, or nullptr.
    std::shared_ptr<LaggingHeroData> GetLaggingHeroData() const;
    /// Returns nullptr when the hero isn't lagging.
    std::shared_ptr<LaggingHeroData> GetLaggingHeroData(const std::string& targetHero) const;
    static LaggingHeroData GetLaggingData(const std::string& heroName, const std::string& competitorName);
    /// In spite of its name, returns the hero's current level. Levels cost no parts, so the player's parts can't raise
    /// it.
    static int TheoryMaxLevelByParts(const std::string& heroName);

    // For the debug panel, which can override conditions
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
    // Prevents an endless recursion: some conditions roll the reward of an item, which can check its conditions again.
    mutable bool isRollingForCheck = false;
    std::function<std::vector<std::string>()> getBoughtHeroes;
    std::map<std::string, bool> overrides;
};
