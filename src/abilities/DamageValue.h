#pragma once

#include "engine/data/Type.h"

enum class AttackType;

/// The kind of damage that an ability does.
enum class DamageType {
    None,                ///< the hit does no damage
    Default,             ///< the attacker's power times a coefficient
    PassiveEnchantment,  ///< like Default, but as damage over time: it never misses, and is never critical
    Absolute,            ///< a fixed number of health points
    PartOfHealth         ///< a part of the target's full health (0.05: a twentieth), whoever deals it
};
NAMES(DamageType, None, Default, PassiveEnchantment, Absolute, PartOfHealth)

/// The damage of one hit.
struct DamageValue {
    float value = 0;  ///< factor for the attacker's power or, with `isFixed`, number of health points
    bool isFixed = false;
    bool isPartOfHealth = false;  ///< true: `value` is a part of the target's full health
    bool fromDPS = false;         ///< true: the hit is a part of damage over time
    /// Whether the hit can miss or be critical.
    AttackType attackType{};

    DamageValue(float value, bool isFixed) : value(value), isFixed(isFixed) {}
    DamageValue(float coefficient, DamageType);
    static DamageValue Fixed(float value) { return {value, true}; }
    /// The hit's health points, from an attacker with that power on a target with that full health.
    float Points(float attackPower, float fullHealth) const {
        return value * (isFixed ? 1 : isPartOfHealth ? fullHealth : attackPower);
    }
    /// Multiplies the damage. The result is a normal hit, even if this one is a part of damage over time.
    DamageValue operator*(float coefficient) const {
        DamageValue product(value * coefficient, isFixed);
        product.isPartOfHealth = isPartOfHealth;
        return product;
    }
};
