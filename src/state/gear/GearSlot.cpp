#include "state/gear/GearSlot.h"

#include <algorithm>

#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "state/gear/EquipData.h"

std::optional<GearType> GearSlot::GetGearTypeByGearSlotName(GearSlotName slot) {
    switch (slot) {
        case GearSlotName::Pants:
            return GearType::Pants;
        case GearSlotName::Medallion:
            return GearType::Medallion;
        case GearSlotName::RingLeft:
        case GearSlotName::RingRight:
            return GearType::Ring;
        case GearSlotName::SockLeft:
        case GearSlotName::SockRight:
            return GearType::Socks;
        case GearSlotName::Default:
            break;
    }
    Log::Info("Unknown Gear Slot: " + NameOf(slot));
    return std::nullopt;
}

const std::vector<GearSlotName>& GearSlot::GetGearSlotNamesByGearType(GearType type) {
    static const std::vector<GearSlotName> pants = {GearSlotName::Pants}, medallion = {GearSlotName::Medallion},
                                           rings = {GearSlotName::RingLeft, GearSlotName::RingRight},
                                           socks = {GearSlotName::SockLeft, GearSlotName::SockRight};
    switch (type) {
        case GearType::Pants:
            return pants;
        case GearType::Medallion:
            return medallion;
        case GearType::Ring:
            return rings;
        case GearType::Hat:
        case GearType::Socks:
            return socks;
    }
    static const std::vector<GearSlotName> none;
    Log::Error("Unknown Gear Type: " + NameOf(type));
    return none;
}

bool GearSlot::IsAvailable(GearSlotName slot, const std::string& heroName) {
    return IsAvailable(slot, heroName, Runtime::EquipData().Gear());
}

bool GearSlot::IsAvailable(GearSlotName slot, const std::string& heroName, const EquipData::Gears& among) {
    return std::ranges::none_of(among, [&](auto& gear) {
        return gear->properties.gearSlotName == slot && (gear->owner.empty() || gear->owner == heroName);
    });
}

std::shared_ptr<EquipGear> GearSlot::GetItemAtSlot(GearSlotName slot, const std::string& heroName) {
    for (auto& gear : Runtime::EquipData().Gear())
        if (gear->properties.gearSlotName == slot && gear->owner == heroName) return gear;
    return nullptr;
}
