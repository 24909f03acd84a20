#pragma once

#include "engine/data/Type.h"

enum class AttackType;

/// The kind of damage that an ability deals.
enum class DamageType {
    None,                ///< hits without hurting
    Default,             ///< so many times the attacker's power
    PassiveEnchantment,  ///< the same, over time: never misses and is never critical
    Absolute             ///< so many points of health
};
NAMES(DamageType, None, Default, PassiveEnchantment, Absolute)

/// How hard one hit is.
struct DamageValue {
    float value = 0;  ///< times the attacker's power, or points of health when `isFixed`
    bool isFixed = false;
    bool fromDPS = false;     ///< part of damage over time
    AttackType attackType{};  ///< as fighters and the numbers above them tell hits apart

    DamageValue(float value, bool isFixed) : value(value), isFixed(isFixed) {}
    DamageValue(float coefficient, DamageType);
    static DamageValue Fixed(float value) { return {value, true}; }
    /// An ordinary hit again, whatever kind it was.
    DamageValue operator*(float coefficient) const { return {value * coefficient, isFixed}; }
};
