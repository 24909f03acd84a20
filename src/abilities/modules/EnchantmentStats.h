#pragma once

#include "abilities/modules/EnchantmentModule.h"

/// Factors for the effects of an enchantment. They come from its context, where the hero's
/// gear and talents have set them.
struct EnchantmentStrength {
    explicit EnchantmentStrength(const AbilityContext&);
    float all, percentAddition, heal, damage, attackSpeed;
};

/// Changes a fighter's stats. When the handle is disposed, the same amounts are subtracted again, even
/// if the stats have changed since.
Handle ChangeStats(const std::vector<StatsModificator>&, IAbilityEnemy&, const EnchantmentStrength&);
