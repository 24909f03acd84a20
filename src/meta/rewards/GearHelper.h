#pragma once

#include <memory>
#include <string>
#include <vector>

class EquipGear;
class Gear;
enum class GearQuality;

/// Creates gear, gives it to the player, and fuses it.
class GearHelper {
public:
    /// Creates gear of level 1, which the player doesn't own yet.
    static std::shared_ptr<EquipGear> GetGearModel(const Gear&, GearQuality);
    static std::shared_ptr<EquipGear> AddGear(const Gear&, GearQuality);
    static void AddGear(std::shared_ptr<EquipGear>);

    /// Replaces three pieces of the player's gear by `result`, counts and reports that, and saves everything in one
    /// step. If he doesn't own one of the pieces any more, returns false and changes nothing.
    static bool Fuse(const std::vector<std::shared_ptr<EquipGear>>& pieces, const std::shared_ptr<EquipGear>& result);

    /// The gear with exactly this id, or nullptr.
    static const Gear* FindGear(const std::string& id);
};
