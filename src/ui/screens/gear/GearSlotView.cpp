/*
 * Shows the gear worn in one slot, or just the slot's empty frame, and relays taps on it. Building
 * by hero name narrows all gear down to that hero's and passes it on to the other Build().
 */
#include "ui/screens/gear/GearSlotView.h"

#include <algorithm>

#include "core/Runtime.h"
#include "engine/flow/Moves.h"

void GearSlotView::OnStart() {
    icon->OnClick.Subscribe([this](auto&&... told) { OnClick.Raise(told...); });
    icon->OnLongPress.Subscribe([this](auto&&... told) { OnLongPress.Raise(told...); });
    // A slot name without a gear type gets no type icon.
    if (auto type = GearSlot::GetGearTypeByGearSlotName(gearSlotName)) typeIcon->Build(*type, 180, iconColor);
}

void GearSlotView::Build(const EquipData::Gears& all) {
    auto worn = std::ranges::find(all, gearSlotName, [](auto& gear) { return gear->properties.gearSlotName; });
    icon->Owner().SetActive(worn != all.end());
    if (worn == all.end()) return;
    icon->Build(*worn, GearItemSize::M, true, true, true);
    AnimateIn();
}

void GearSlotView::Land() {
    ScaleTo(icon->Owner(), 1, 0.4f).From(glm::vec3(1.9f)).Ease(Ease::OutBounce).Delay(0.1f);
}

void GearSlotView::Build(const std::string& heroName) {
    auto heroGear = Runtime::EquipData().Gear();
    // Works on a copy, so the provider's own list keeps the other heroes' gear.
    std::erase_if(heroGear, [&](auto& gear) { return gear->owner != heroName; });
    Build(heroGear);
}
