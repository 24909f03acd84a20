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

/// A bonus to the four figures that the hero screens show.
struct AddStatsValue {
    int hp = 0, damage = 0;
    float attackSpeed = 0, movementSpeed = 0;
    AddStatsValue& operator+=(const AddStatsValue&);
};

/// One effect of a piece of gear. Its kind is a name that content and balance use, "CritDamage"; its strength depends
/// on the gear's quality and grows with its level.
class EffectModificator {
public:
    std::string name;
    float levelUpStep = 0;
    float common = 0, great = 0, rare = 0, epic = 0;

    float Value(GearQuality, int gearLevel) const;
    ModificatorStatType StatType() const;
    /// The term that describes it; empty when it does nothing at this level.
    std::string GetDescription(GearQuality, int gearLevel) const;
    /// Takes over the numbers of the balance.
    void SyncSettings(const EquipmentParameter&);

    AddStatsValue GetAbsoluteAddStats(GearQuality, int gearLevel) const;
    AddStatsValue GetRelativeAddStats(const PlayerSettingsSync&, GearQuality, int gearLevel) const;

    /// The figures that it raises; none when it is a trigger.
    std::vector<IFloatVariable*> StatsToChange(IAbilityEnemy& owner) const;
    /// It raises them whatever happens. The hero adds such to his figures himself, all at once: see Raise.
    bool IsPermanent() const;
    float Raise(const IFloatVariable& stat, GearQuality, int gearLevel) const;  ///< by how much
    /// Starts any other effect, until the handle ends.
    Handle Apply(GearQuality, int gearLevel, IAbilityEnvironment&, IAbilityEnemy& owner) const;

    FIELDS(EffectModificator, name, levelUpStep, common, great, rare, epic)

private:
    const EffectKind& Kind() const;
};
