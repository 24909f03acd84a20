/*
 * Copies balance values into a gear's effects and starts those effects on a hero.
 */
#include "settings/catalogue/Gear.h"

#include <algorithm>

#include "core/Runtime.h"

// Pairs by name; parameters without an effect are ignored, and effects without a parameter keep
// their values.
void Gear::SyncSettings(const Equipment& row) {
    for (auto& parameter : row.parameters) {
        auto effect = std::ranges::find(modificators, parameter.name, &EffectModificator::name);
        if (effect != modificators.end()) effect->SyncSettings(parameter);
    }
}

std::vector<Handle> Gear::Apply(IAbilityEnemy& hero, GearQuality quality, int level) const {
    std::vector<Handle> started;
    // Effects that return an empty handle leave nothing to end later.
    for (auto& effect : modificators)
        if (auto handle = effect.Apply(quality, level, Runtime::AbilityEnvironment(), hero)) started.push_back(handle);
    return started;
}
