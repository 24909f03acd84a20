#pragma once

#include <string>
#include <vector>

#include "abilities/gear/EffectModificator.h"
#include "engine/world/Assets.h"

/// A kind of gear: how it looks, where it is worn, what it does. Saves name it by its file's name.
class Gear : public Asset {
public:
    std::string id;
    std::string nameKey;
    std::string icon;
    GearType type = GearType::Hat;
    std::vector<EffectModificator> modificators;

    /// Takes over the values that the balance has for its effects.
    void SyncSettings(const Equipment&);

    /// Starts the effects that act in a battle, not only on the hero's figures. Disposing the handles ends them.
    std::vector<Handle> Apply(IAbilityEnemy& hero, GearQuality, int level) const;

    FIELDS(Gear, id, nameKey, icon, type, modificators)
};
