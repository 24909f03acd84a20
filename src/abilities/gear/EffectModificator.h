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

/// Bonuses to the four figures that the hero screens show.
struct AddStatsValue {
    int hp = 0, damage = 0;
    float attackSpeed = 0, movementSpeed = 0;
    AddStatsValue& operator+=(const AddStatsValue&);
};

/// One effect of a piece of gear. Its name selects the kind, "CritDamage" for example; its strength depends on the
/// gear's quality and grows with its level.
class EffectModificator {
public:
    std::string name;
    float levelUpStep = 0;
    float common = 0, great = 0, rare = 0, epic = 0;

    float Value(GearQuality, int gearLevel) const;
    ModificatorStatType StatType() const;
    /// The term that describes the effect; empty when it does nothing at this quality and level.
    std::string GetDescription(GearQuality, int gearLevel) const;
    /// Takes over the values of the balance.
    void SyncSettings(const EquipmentParameter&);

    AddStatsValue GetAbsoluteAddStats(GearQuality, int gearLevel) const;
    AddStatsValue GetRelativeAddStats(const PlayerSettingsSync&, GearQuality, int gearLevel) const;

    /// The figures that it raises; none when it is one of GearTriggers.
    std::vector<IFloatVariable*> StatsToChange(IAbilityEnemy& owner) const;
    /// Whether it always raises its figure. The hero adds all such effects together, see Raise().
    bool IsPermanent() const;
    float Raise(const IFloatVariable& stat, GearQuality, int gearLevel) const;  ///< the amount to add
    /// Starts an effect that isn't permanent. It ends when the handle is disposed.
    Handle Apply(GearQuality, int gearLevel, IAbilityEnvironment&, IAbilityEnemy& owner) const;

    FIELDS(EffectModificator, name, levelUpStep, common, great, rare, epic)

private:
    const EffectKind& Kind() const;
};
