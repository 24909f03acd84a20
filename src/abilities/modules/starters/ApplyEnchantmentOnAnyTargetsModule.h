#pragma once

#include "abilities/modules/ExecuteAdditionAbility.h"

/// Starts abilities upon some of those whom its owner could aim at: at least one, and without a limit all.
struct ApplyEnchantmentOnAnyTargetsModule {
    enum class Strategy { Random };

    Strategy strategy = Strategy::Random;
    bool maxCountByPercent = false;
    float maxCountByPercentValue = 100;
    bool maxCountByValue = false;
    float maxCountByValueValue = 1;
    std::vector<ExecuteAdditionAbility> abilities;  ///< all of them, whatever their chance

    static Routine Run(AbilityExecution);

    FIELDS(ApplyEnchantmentOnAnyTargetsModule, strategy, maxCountByPercent, maxCountByPercentValue, maxCountByValue,
           maxCountByValueValue, abilities)

private:
    std::vector<IAbilityEnemy*> Draw(std::vector<IAbilityEnemy*> pool) const;
};
NAMES(ApplyEnchantmentOnAnyTargetsModule::Strategy, Random)
