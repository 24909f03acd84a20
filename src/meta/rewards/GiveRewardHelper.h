#pragma once

#include <memory>
#include <vector>

#include "online/analytics/RewardOrigins.h"

class CommonRewardModel;
class CurrencyModule;
class EquipGear;
class StatModule;

/// Hands the player a bundle of rewards, wherever it comes from.
class GiveRewardHelper {
public:
    GiveRewardHelper(CurrencyModule& currencyModule, StatModule& statModule)
        : m_currencyModule(currencyModule), m_statModule(statModule) {}

    /// All or nothing: it throws what `Check` throws, before the first change. A `GrantStep` of its own, or part of
    /// the caller's. The bundle's box is empty afterwards, in every copy: opening it only shows what it held.
    void GiveReward(const CommonRewardModel&, CurrencyEarnedSources);
    /// Throws when the bundle names a gear, hero or box that there isn't.
    static void Check(const CommonRewardModel&);

private:
    using Gears = std::vector<std::shared_ptr<EquipGear>>;

    static Gears AddGears(const CommonRewardModel&);
    void AddCounters(const CommonRewardModel&);
    static void AddLootboxIncome(const CommonRewardModel&);
    static void AddAbility(const std::string& id);
    void ReportReward(const CommonRewardModel&, CurrencyEarnedSources, const Gears&);

    CurrencyModule& m_currencyModule;
    StatModule& m_statModule;
};
