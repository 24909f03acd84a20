#pragma once

#include "abilities/modules/EnchantmentModule.h"

/// Factors for an enchantment's effects, from its context: the hero's gear and talents set them.
struct EnchantmentStrength {
    explicit EnchantmentStrength(const AbilityContext&);
    float all, percentAddition, heal, damage, attackSpeed;
};

/// Changes a fighter's figures. Disposing the handle subtracts the same amounts again, even if the figures have changed
/// meanwhile.
Handle ChangeStats(const std::vector<StatsModificator>&, IAbilityEnemy&, const EnchantmentStrength&);
