#include "meta/rewards/GearHelper.h"

#include "core/Runtime.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipData.h"

std::shared_ptr<EquipGear> GearHelper::GetGearModel(const Gear& gear, GearQuality quality) {
    return std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(gear.Name()), quality, 1);
}

std::shared_ptr<EquipGear> GearHelper::AddGear(const Gear& gear, GearQuality quality) {
    auto item = GetGearModel(gear, quality);
    AddGear(item);
    return item;
}

void GearHelper::AddGear(std::shared_ptr<EquipGear> item) {
    auto all = Runtime::EquipData().Equipment();
    all.push_back(std::move(item));
    Runtime::EquipData().SetEquipment(all);
}

const Gear* GearHelper::FindGear(const std::string& id) {
    for (auto& gear : GameSettings::GearsBase())
        if (gear->id == id) return gear.get();
    return nullptr;
}
