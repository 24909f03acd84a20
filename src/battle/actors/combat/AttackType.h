#pragma once

#include "engine/data/Type.h"

enum class AttackType {
    Default,            ///< may miss, may be critical
    PassiveEnchantment  ///< poison and the like: always hits, never critical
};
NAMES(AttackType, Default, PassiveEnchantment)

/// Whether a hit was applied. It isn't when it missed, was dropped by a middleware, or did no damage.
enum IDamageResult : bool { DamageResultNone, DamageResultSome };
