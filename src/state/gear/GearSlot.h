#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "settings/schema/GearType.h"

class EquipGear;

/// Where a hero wears gear; by default nowhere.
enum class GearSlotName { Default, Pants, Medallion, RingLeft, RingRight, SockLeft, SockRight };
NAMES(GearSlotName, Default, Pants, Medallion, RingLeft, RingRight, SockLeft, SockRight)

class GearSlot {
public:
    static std::optional<GearType> GetGearTypeByGearSlotName(GearSlotName);
    /// Hats have no place of their own: they go where socks go.
    static const std::vector<GearSlotName>& GetGearSlotNamesByGearType(GearType);

    /// Nothing is in that slot of the hero.
    static bool IsAvailable(GearSlotName, const std::string& heroName);
    static bool IsAvailable(GearSlotName, const std::string& heroName,
                            const std::vector<std::shared_ptr<EquipGear>>& among);
    /// What the hero wears there, or nullptr.
    static std::shared_ptr<EquipGear> GetItemAtSlot(GearSlotName, const std::string& heroName);
};
