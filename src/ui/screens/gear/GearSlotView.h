#pragma once

#include "state/gear/EquipData.h"
#include "ui/screens/gear/tiles/GearItem.h"

/// One of the six slots for the hero's gear.
class GearSlotView : public Component {
public:
    decltype(GearItem::OnClick) OnClick;
    decltype(GearItem::OnLongPress) OnLongPress;
    GearSlotName gearSlotName = GearSlotName::Default;

    /// Shows the first piece that is worn in this slot.
    void Build(const EquipData::Gears& allEquipment);
    void Build(const std::string& heroName);
    /// Lets a piece that has just been equipped drop into the slot.
    void Land();
    Sequence AnimateIn() { return icon->AnimateIn(); }
    Sequence AnimateOut() { return icon->AnimateOut(); }

    void OnStart() override;

private:
    Ref<GearItem> icon;
    Ref<GearTypeIcon> typeIcon;
    Colour iconColor{0, 0, 0, 75 / 255.f};

public:
    FIELDS(GearSlotView, icon, typeIcon, gearSlotName, iconColor)
};
