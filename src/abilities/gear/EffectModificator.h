#pragma once

#include <string>

#include "engine/base/Disposable.h"
#include "settings/schema/Equipment.h"

class IAbilityEnemy;
class IAbilityEnvironment;
class IFloatVariable;
class PlayerSettingsSync;
struct EffectKind;

enum class ModificatorStatType { Value, Percent };

/// Bonuses to the four stats that the hero screens show.
struct AddStatsValue {
    int hp = 0, damage = 0;
    float attackSpeed = 0, movementSpeed = 0;
    AddStatsValue& operator+=(const AddStatsValue&);
};

/// One effect of a piece of gear. Its name selects what it does, for example "CritDamage". Its value depends
/// on the gear's quality and level.
class EffectModificator {
public:
    std::string name;
    float levelUpStep = 0;
    float common = 0, great = 0, rare = 0, epic = 0;

    float Value(GearQuality, int gearLevel) const;
    ModificatorStatType StatType() const;
    /// The term that describes the effect. Empty if the effect does nothing at this quality and level.
    std::string GetDescription(GearQuality, int gearLevel) const;
    /// Reads the values from the balance.
    void SyncSettings(const EquipmentParameter&);

    AddStatsValue GetAbsoluteAddStats(GearQuality, int gearLevel) const;
    AddStatsValue GetRelativeAddStats(const PlayerSettingsSync&, GearQuality, int gearLevel) const;

    /// The stats that the effect raises. Empty if the effect is one of GearTriggers.
    std::vector<IFloatVariable*> StatsToChange(IAbilityEnemy& owner) const;
    /// Whether the effect raises its stat during the whole battle. PlayerAttack adds up the results of Raise() for all
    /// such effects. Other effects are started by Apply().
    bool IsPermanent() const;
    /// How much the effect adds to the stat.
    float Raise(const IFloatVariable& stat, GearQuality, int gearLevel) const;
    /// Starts an effect that isn't permanent. It lasts until the handle is disposed.
    Handle Apply(GearQuality, int gearLevel, IAbilityEnvironment&, IAbilityEnemy& owner) const;

    FIELDS(EffectModificator, name, levelUpStep, common, great, rare, epic)

private:
    const EffectKind& Kind() const;
};
