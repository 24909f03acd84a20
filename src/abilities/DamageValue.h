#pragma once

#include "engine/data/Type.h"

enum class AttackType;

/// The kind of damage that an ability does.
enum class DamageType {
    None,                ///< the hit does no damage
    Default,             ///< the attacker's power times a coefficient
    PassiveEnchantment,  ///< like Default, but as damage over time: it never misses, and is never critical
    Absolute             ///< a fixed number of health points
};
NAMES(DamageType, None, Default, PassiveEnchantment, Absolute)

/// The damage of one hit.
struct DamageValue {
    float value = 0;  ///< factor for the attacker's power or, with `isFixed`, number of health points
    bool isFixed = false;
    bool fromDPS = false;  ///< true: the hit is a part of damage over time
    /// Whether the hit can miss or be critical.
    AttackType attackType{};

    DamageValue(float value, bool isFixed) : value(value), isFixed(isFixed) {}
    DamageValue(float coefficient, DamageType);
    static DamageValue Fixed(float value) { return {value, true}; }
    /// Multiplies the damage. The result is a normal hit, even if this one is a part of damage over time.
    DamageValue operator*(float coefficient) const { return {value * coefficient, isFixed}; }
};
