#pragma once

#include "engine/data/Type.h"

enum class AttackType {
    Default,            ///< may miss, may be critical
    PassiveEnchantment  ///< poison and the like: always hits, never critical
};
NAMES(AttackType, Default, PassiveEnchantment)
