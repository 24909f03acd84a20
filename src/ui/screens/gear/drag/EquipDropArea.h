#pragma once

#include "engine/ui/graphics/Image.h"
#include "state/gear/GearSlot.h"
#include "ui/screens/gear/drag/DraggableGearItem.h"

/// An area where dragged gear can be dropped: a slot, or the list. It lights up under the finger.
class EquipDropArea : public Component, public IPointerEnter, public IPointerExit, public IDrop {
public:
    GearSlotName slotName = GearSlotName::Default;  ///< the slot where gear is dropped; `Default` stands for the list
    Signal<GearItem::Gear, EquipDropArea&> OnItemDrop;

    void OnEnable() override { bg->colour = inactiveColor; }
    void OnPointerEnter(PointerEvent&) override { bg->colour = activeColor; }
    void OnPointerExit(PointerEvent&) override { bg->colour = inactiveColor; }
    void OnDrop(PointerEvent& finger) override {
        bg->colour = inactiveColor;
        auto* carried = finger.dragged ? finger.dragged->Find<DraggableGearItem>() : nullptr;
        if (carried) OnItemDrop.Raise(carried->Model(), *this);
    }

private:
    static constexpr Colour inactiveColor{1, 1, 1, 50 / 255.f}, activeColor{1, 1, 1, 200 / 255.f};
    Ref<Image> bg;

public:
    FIELDS(EquipDropArea, slotName, bg)
};
