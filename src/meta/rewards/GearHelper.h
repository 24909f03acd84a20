#pragma once

#include <memory>
#include <string>

class EquipGear;
class Gear;
enum class GearQuality;

/// Creates gear, and adds it to the player's.
class GearHelper {
public:
    /// New gear of level 1 that nobody owns yet.
    static std::shared_ptr<EquipGear> GetGearModel(const Gear&, GearQuality);
    static std::shared_ptr<EquipGear> AddGear(const Gear&, GearQuality);
    static void AddGear(std::shared_ptr<EquipGear>);

    /// The kind of gear with exactly that id, or nullptr.
    static const Gear* FindGear(const std::string& id);
};
