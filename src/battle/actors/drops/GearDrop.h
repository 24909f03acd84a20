#pragma once

#include "battle/actors/drops/FloorDrop.h"
#include "engine/base/Signal.h"
#include "settings/schema/GearType.h"

class EquipGear;
class Gear;

/// A piece of gear on the floor. Unlike an ability, it needs no free slot.
class GearDrop : public FloorDrop {
public:
    std::shared_ptr<const Gear> gear;
    GearQuality quality = GearQuality::Common;
    int level = 1;
    Signal<const std::shared_ptr<EquipGear>&> onPickup;  ///< raised when it has reached the hero, within a GrantStep

    void Setup(const EquipGear&);
    std::shared_ptr<EquipGear> CreateGear() const;
    void SetupView() override;

    FIELDS(GearDrop)

private:
    void OnTouch(Object& hero) override;
};

/// Receipts on the floor, all for one type of gear.
class GearReceiptDrop : public FloorDrop {
public:
    GearType gearType = GearType::Hat;
    int count = 1;
    Signal<GearType, int> onPickup;  ///< as for gear

    void SetupView() override;

    FIELDS(GearReceiptDrop)

private:
    void OnTouch(Object& hero) override;
};
