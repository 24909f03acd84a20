#pragma once

#include <memory>
#include <vector>

#include "online/analytics/RewardOrigins.h"

class CommonRewardModel;
class CurrencyModule;
class EquipGear;
class StatModule;

/// Grants all rewards in a CommonRewardModel to the player.
class GiveRewardHelper {
public:
    GiveRewardHelper(CurrencyModule& currencyModule, StatModule& statModule)
        : m_currencyModule(currencyModule), m_statModule(statModule) {}

    /// Grants everything or, if Check() throws, nothing. Makes a `GrantStep`, which can be part of the caller's. This
    /// also opens the chest of the reward: opening it later, even in a copy, only shows its content.
    void GiveReward(const CommonRewardModel&, CurrencyEarnedSources);
    /// Throws when the reward contains unknown gear, an unknown hero or an unknown chest.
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
