#include "state/gear/EquipAbility.h"

#include "state/records/EquipmentData.h"

EquipAbility::EquipAbility(const EquipItemData& data) : EquipAbility(data.id, data.count) {}

EquipItemData EquipAbility::Export() const {
    return {.id = id, .kind = kind, .owner = owner, .count = count};
}
