#pragma once

#include "abilities/modules/EnchantmentModule.h"

/// Factors for the effects of an enchantment, and `percentAddition`, which is added to the percentages of its shield.
/// They come from the ability's context, where the hero's bonuses and his gear have set them.
struct EnchantmentStrength {
    explicit EnchantmentStrength(const AbilityContext&);
    float all, percentAddition, heal, damage, attackSpeed;
};

/// Changes a fighter's stats. When the handle is disposed, these changes are reversed, but no others that were made
/// meanwhile.
Handle ChangeStats(const std::vector<StatsModificator>&, IAbilityEnemy&, const EnchantmentStrength&);
