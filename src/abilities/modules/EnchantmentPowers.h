#pragma once

#include "abilities/modules/EnchantmentStats.h"

/// Starts what an enchantment does in the fight: healing, an extra life, shields, reactions to deaths and hits. What
/// must be undone is added to `undo`; `end` ends the enchantment.
void AddPowers(Disposables& undo, const AbilityExecution&, IAbilityEnemy& actor, const EnchantmentStrength&,
               std::function<void()> end);
