#pragma once

#include "engine/data/Type.h"

enum class AttackType;

/// The kind of damage that an ability deals.
enum class DamageType {
    None,                ///< hits without damage
    Default,             ///< the attacker's power times a coefficient
    PassiveEnchantment,  ///< the same, as damage over time: never misses and is never critical
    Absolute             ///< a fixed number of health points
};
NAMES(DamageType, None, Default, PassiveEnchantment, Absolute)

/// The strength of one hit.
struct DamageValue {
    float value = 0;  ///< a factor for the attacker's power, or health points when `isFixed`
    bool isFixed = false;
    bool fromDPS = false;     ///< a part of damage over time
    AttackType attackType{};  ///< the kind of hit, for fighters and for the numbers above them

    DamageValue(float value, bool isFixed) : value(value), isFixed(isFixed) {}
    DamageValue(float coefficient, DamageType);
    static DamageValue Fixed(float value) { return {value, true}; }
    /// Multiplies the damage; the result is always an ordinary hit.
    DamageValue operator*(float coefficient) const { return {value * coefficient, isFixed}; }
};
