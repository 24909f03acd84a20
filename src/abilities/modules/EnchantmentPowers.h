#pragma once

#include "abilities/modules/EnchantmentStats.h"

/// What an enchantment does in the fight: heals and lives, shields, and answers to deaths and hits. All that has to be
/// taken back goes to `undo`; `end` ends the enchantment.
void AddPowers(Disposables& undo, const AbilityExecution&, IAbilityEnemy& actor, const EnchantmentStrength&,
               std::function<void()> end);
