/*
 * Translates a DamageType into the fields of a DamageValue.
 */
#include "abilities/DamageValue.h"

// `attackType` is computed from `fromDPS`, so `fromDPS` must stay declared before it.
DamageValue::DamageValue(float coefficient, DamageType type)
    : value(type == DamageType::None ? 0 : coefficient),
      isFixed(type == DamageType::Absolute),
      fromDPS(type == DamageType::PassiveEnchantment),
      attackType(AttackType(fromDPS)) {}
