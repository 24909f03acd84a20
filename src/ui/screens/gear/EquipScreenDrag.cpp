/*
 * Moves gear between the list and the slots with one reused draggable item. A long press hides the
 * pressed tile, puts the item under the finger and opens the areas that accept the gear. The drop
 * comes before the end of the drag, so it can still redirect the item's flight and decide whether
 * the old tile reappears.
 */
#include <algorithm>

#include "core/Runtime.h"
#include "sound/SoundsManager.h"
#include "ui/screens/gear/EquipScreen.h"

void EquipScreen::HandleLongPress(GearItem::Gear gear, GearItem& view, glm::vec2 position, PointerEvent& finger) {
    // Must come first: HandleEndOfDrag() turns scrolling on, takes `draggedItemOriginal` and hides
    // the item, which would undo the steps below.
    draggableItem->Finish();  // ends the previous drag, whose item may still be on its way back
    Runtime::SoundsManager().UI.PlayGearSelect(gear->gear->type);
    scroll->View().vertical = false;
    draggedItemOriginal = &view;
    auto& carried = draggableItem->Owner();
    carried.SetActive(true);
    carried.SetLocalPosition({Rectangle::On(Owner()).FromScreen(position), 0});
    draggableItem->Build(gear);
    view.AnimateOut();
    ShowDropAreas(*gear);
    // Stays behind SetLocalPosition(), because InitDrag() records the current position as the
    // start and the return point.
    draggableItem->InitDrag(finger);
}

// Gear whose type fits two slots opens both while unworn, but only the second while it is worn in
// the first.
void EquipScreen::ShowDropAreas(const EquipGear& gear) {
    auto& slots = GearSlot::GetGearSlotNamesByGearType(gear.gear->type);
    for (auto& area : dropAreas) {
        bool isThere = gear.IsDressed() && gear.properties.gearSlotName == area->slotName;
        area->Owner().SetActive(!isThere && std::ranges::count(slots, area->slotName) > 0);
    }
    listDropArea->SetActive(gear.IsDressed());
}

void EquipScreen::HandleDrop(GearItem::Gear gear, EquipDropArea& area) {
    draggableItem->SetReturnPosition(Rectangle::On(Owner()).FromScreen(area.Owner().Position()));
    auto slot = area.slotName;
    if (gear->IsDressed() && gear->properties.gearSlotName == slot) return;
    // Otherwise the end of the drag would show the gear at its old place again, until the list is built anew.
    draggedItemOriginal = nullptr;
    if (slot == GearSlotName::Default) {
        gear->Unequip();
    } else {
        Runtime::SoundsManager().UI.PlayGearEquip();
        gear->Equip(slot);
    }
    Sequence settling(*this);
    auto found = std::ranges::find(gearSlots, slot, [](auto& view) { return view->gearSlotName; });
    if (found != gearSlots.end())
        settling.Append((*found)->AnimateOut()).Call([this, view = *found] { view->Build(heroName); });
    settling.Wait(1).Call([this] {
        ShowList();
        ShowSlots();
    });
}

void EquipScreen::HandleEndOfDrag(Sequence& sequence) {
    if (scroll) scroll->View().vertical = true;
    for (auto& area : dropAreas)
        if (area) area->Owner().SetActive(false);
    // Still set only if no drop changed the equipment; the old tile then fades in while the
    // carried item fades out.
    if (auto original = std::exchange(draggedItemOriginal, nullptr)) sequence.Join(original->AnimateIn());
    sequence.Call([carried = draggableItem] { carried->Owner().SetActive(false); });
}
