#pragma once

#include <memory>
#include <string>

#include "settings/schema/GearType.h"

class EquipGear;
class Gear;

/// Makes new pieces of gear, and makes them the player's.
class GearHelper {
public:
    /// Of level 1, and nobody's yet.
    static std::shared_ptr<EquipGear> GetGearModel(const Gear&, GearQuality);
    static std::shared_ptr<EquipGear> AddGear(const Gear&, GearQuality);
    static void AddGear(std::shared_ptr<EquipGear>);

    /// The kind with exactly that id, or nullptr.
    static const Gear* FindGear(const std::string& id);
};
