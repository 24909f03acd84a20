#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Type.h"

class EquipGear;
enum class GearType;

/// The slots in which a hero wears gear. Gear in the slot `Default` isn't worn.
enum class GearSlotName { Default, Pants, Medallion, RingLeft, RingRight, SockLeft, SockRight };
NAMES(GearSlotName, Default, Pants, Medallion, RingLeft, RingRight, SockLeft, SockRight)

class GearSlot {
public:
    static std::optional<GearType> GetGearTypeByGearSlotName(GearSlotName);
    /// Hats have no slot of their own: they go into those of socks.
    static const std::vector<GearSlotName>& GetGearSlotNamesByGearType(GearType);

    /// Whether that slot of the hero is empty.
    static bool IsAvailable(GearSlotName, const std::string& heroName);
    static bool IsAvailable(GearSlotName, const std::string& heroName,
                            const std::vector<std::shared_ptr<EquipGear>>& among);
    /// The gear that the hero wears in that slot, or nullptr.
    static std::shared_ptr<EquipGear> GetItemAtSlot(GearSlotName, const std::string& heroName);
};
