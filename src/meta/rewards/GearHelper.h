#pragma once

#include <memory>
#include <string>
#include <vector>

class EquipGear;
class Gear;
enum class GearQuality;

/// Creates gear, adds it to the player's, and fuses it.
class GearHelper {
public:
    /// New gear of level 1 that nobody owns yet.
    static std::shared_ptr<EquipGear> GetGearModel(const Gear&, GearQuality);
    static std::shared_ptr<EquipGear> AddGear(const Gear&, GearQuality);
    static void AddGear(std::shared_ptr<EquipGear>);

    /// Replaces three of the player's pieces by the result, counts and reports it, and saves all that in one step.
    /// False, without a change, when he doesn't own one of them any more.
    static bool Fuse(const std::vector<std::shared_ptr<EquipGear>>& pieces, const std::shared_ptr<EquipGear>& result);

    /// The kind of gear with exactly that id, or nullptr.
    static const Gear* FindGear(const std::string& id);
};
