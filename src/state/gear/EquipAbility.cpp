/*
 * Converts stacks of ability uses to and from saved data, merges stacks of the same ability, and
 * hands a stack to a battle slot.
 */
#include "state/gear/EquipAbility.h"

#include "engine/base/Number.h"
#include "state/heroes/ActiveAbilitiesSlot.h"
#include "state/records/EquipmentData.h"

EquipAbility::EquipAbility(const EquipItemData& data) : EquipAbility(data.id, data.count) {}

EquipItemData EquipAbility::Export() const {
    return {.id = id, .kind = kind, .owner = owner, .count = count};
}

bool EquipAbility::CanMerge(const EquipItem& other) const {
    auto* ability = dynamic_cast<const EquipAbility*>(&other);
    return ability && ability->id == id;
}

std::shared_ptr<EquipItem> EquipAbility::Merge(const EquipItem& other) const {
    // The cast throws for another kind of item, and the ids aren't compared here, so CanMerge()
    // has to come first.
    return std::make_shared<EquipAbility>(id, WrappingSum(count, dynamic_cast<const EquipAbility&>(other).count));
}

void EquipAbility::EquipToAbilitySlot(const std::vector<std::shared_ptr<ActiveAbilitiesSlot>>& slots) {
    // shared_from_this() needs an object that a shared_ptr owns.
    if (!slots.empty()) slots[0]->Equip(std::static_pointer_cast<EquipAbility>(shared_from_this()));
}
