#pragma once

#include "abilities/modules/ExecuteAdditionAbility.h"

/// Starts abilities on some of the owner's possible targets, chosen at random. At least one
/// is chosen; without a limit, all.
struct ApplyEnchantmentOnAnyTargetsModule {
    enum class Strategy { Random };

    Strategy strategy = Strategy::Random;
    bool maxCountByPercent = false;
    float maxCountByPercentValue = 100;
    bool maxCountByValue = false;
    float maxCountByValueValue = 1;
    std::vector<ExecuteAdditionAbility> abilities;  ///< each one is started on each target; `percent` is ignored

    static Routine Run(AbilityExecution);

    FIELDS(ApplyEnchantmentOnAnyTargetsModule, strategy, maxCountByPercent, maxCountByPercentValue, maxCountByValue,
           maxCountByValueValue, abilities)

private:
    std::vector<IAbilityEnemy*> Draw(std::vector<IAbilityEnemy*> pool) const;
};
NAMES(ApplyEnchantmentOnAnyTargetsModule::Strategy, Random)
