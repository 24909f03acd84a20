#include "state/gear/EquipAbility.h"

#include "state/heroes/ActiveAbilitiesSlot.h"
#include "state/records/EquipmentData.h"

EquipAbility::EquipAbility(const EquipItemData& data) : EquipAbility(data.id, data.count) {}

EquipItemData EquipAbility::Export() const {
    return {.id = id, .kind = kind, .owner = owner, .count = count};
}

void EquipAbility::EquipToAbilitySlot(const std::vector<std::shared_ptr<ActiveAbilitiesSlot>>& slots) {
    if (!slots.empty()) slots[0]->Equip(std::static_pointer_cast<EquipAbility>(shared_from_this()));
}
