#pragma once

#include <string>
#include <vector>

#include "abilities/gear/EffectModificator.h"
#include "engine/world/Assets.h"

/// A kind of gear: how it looks, where it is worn, what it does. Saved games refer to it by the name of its file.
class Gear : public Asset {
public:
    std::string id;
    std::string nameKey;
    std::string icon;
    GearType type = GearType::Hat;
    std::vector<EffectModificator> modificators;

    /// Takes over the values that the balance has for its effects.
    void SyncSettings(const Equipment&);

    /// Starts the effects that act during a battle, unlike those that only raise the hero's stats. Disposing the
    /// handles ends them.
    std::vector<Handle> Apply(IAbilityEnemy& hero, GearQuality, int level) const;

    FIELDS(Gear, id, nameKey, icon, type, modificators)
};
