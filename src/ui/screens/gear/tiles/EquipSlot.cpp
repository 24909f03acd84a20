/*
 * Shows exactly what the ability slot given to Build allows: the required level, an empty place,
 * or the ability with its count.
 */
#include "ui/screens/gear/tiles/EquipSlot.h"

#include "settings/schema/GearType.h"
#include "state/heroes/ActiveAbilitiesSlot.h"
#include "ui/hud/abilities/AbilityLook.h"

void EquipSlot::Build(std::shared_ptr<ActiveAbilitiesSlot> next) {
    slot = std::move(next);
    bool isAllowed = slot->IsAllowToUse(), isFilled = isAllowed && !slot->CanBeChanged();
    lockedState->SetActive(!isAllowed);
    emptyState->SetActive(slot->CanBeChanged());
    icon->Owner().SetActive(isFilled);
    // The ability is only read for a filled slot.
    if (isFilled) icon->Build(IconOf(*slot->Ability()), GearQuality::Common, slot->Avaliable(), RectRadius::XS);
    if (!isAllowed) levelText->SetTerm("equip.required_level", {std::to_string(slot->RequiredLevel())});
}

void EquipSlot::HandleClick() {
    // There is no slot until the first Build.
    if (slot && slot->IsAllowToUse()) onClick.Raise();
}
