#pragma once

#include <string>
#include <vector>

#include "abilities/gear/EffectModificator.h"
#include "engine/world/Assets.h"

/// A kind of gear: how it looks, where it is worn, what it does. Players know it by its file's name.
class Gear : public Asset {
public:
    std::string id;
    std::string nameKey;
    std::string icon;
    GearType type = GearType::Hat;
    std::vector<EffectModificator> modificators;

    /// Takes over the numbers that the balance has for its effects.
    void SyncSettings(const Equipment&);

    FIELDS(Gear, id, nameKey, icon, type, modificators)
};
