#pragma once

#include "abilities/modules/ExecuteAdditionAbility.h"

/// Starts abilities on random fighters among the owner's possible targets: at least one, and all without a limit.
struct ApplyEnchantmentOnAnyTargetsModule {
    enum class Strategy { Random };

    Strategy strategy = Strategy::Random;
    bool maxCountByPercent = false;
    float maxCountByPercentValue = 100;
    bool maxCountByValue = false;
    float maxCountByValueValue = 1;
    std::vector<ExecuteAdditionAbility> abilities;  ///< all are started, `percent` is ignored

    static Routine Run(AbilityExecution);

    FIELDS(ApplyEnchantmentOnAnyTargetsModule, strategy, maxCountByPercent, maxCountByPercentValue, maxCountByValue,
           maxCountByValueValue, abilities)

private:
    std::vector<IAbilityEnemy*> Draw(std::vector<IAbilityEnemy*> pool) const;
};
NAMES(ApplyEnchantmentOnAnyTargetsModule::Strategy, Random)
