#pragma once

#include "abilities/modules/EnchantmentModule.h"

/// How strong its starter makes an enchantment: the hero's gear and talents come in here.
struct EnchantmentStrength {
    explicit EnchantmentStrength(const AbilityContext&);
    float all, percentAddition, heal, damage, attackSpeed;
};

/// Changes a fighter's figures. The handle's end takes back just as much, whatever has happened to them meanwhile.
Handle ChangeStats(const std::vector<StatsModificator>&, IAbilityEnemy&, const EnchantmentStrength&);
