#pragma once

#include "abilities/modules/EnchantmentStats.h"

/// Starts the effects of an enchantment on the fight: healing, an extra life, shields, and reactions to deaths and
/// hits. Handles for undoing them are added to `undo`. Calling `end` ends the enchantment.
void AddPowers(Disposables& undo, const AbilityExecution&, IAbilityEnemy& actor, const EnchantmentStrength&,
               std::function<void()> end);
