/*
 * Gives each floor drop its icon and turns the hero's touch into two signals. The first callback
 * raises onPickup with the content when the drop arrives, and the second publishes the event in
 * BattleEvents. Both drops leave the flight and their own destruction to FloorDrop.
 */
#include "battle/actors/drops/GearDrop.h"

#include "battle/actors/drops/AbilityDropAnimation.h"
#include "core/GrantStep.h"
#include "core/events/BattleEvents.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/Palette.h"
#include "state/gear/EquipGear.h"

void GearDrop::Setup(const EquipGear& item) {
    gear = item.gear;
    quality = item.properties.quality;
    level = item.properties.level;
}

std::shared_ptr<EquipGear> GearDrop::CreateGear() const {
    return std::make_shared<EquipGear>(gear, quality, level);
}

void GearDrop::SetupView() {
    // `gear` is null until Setup has run, so Setup has to come before FloorDrop::Drop, which calls
    // this.
    Anim().iconSprite = gear->icon;
    Anim().Setup(ShineType::notPickupable);
}

void GearDrop::OnTouch(Object&) {
    DisableAndStartPickup(
        [this] {
            GrantStep step;
            onPickup.Raise(CreateGear());
        },
        [this] { BattleEvents().GearPickedUp.Publish(*gear); });
}

void GearReceiptDrop::SetupView() {
    Anim().iconSprite = Runtime::ConstantGameSettings().palette.GetIconByGearType(gearType)->Name();
    Anim().Setup(ShineType::notPickupable);
}

void GearReceiptDrop::OnTouch(Object&) {
    DisableAndStartPickup(
        [this] {
            GrantStep step;
            onPickup.Raise(gearType, count);
        },
        [this] { BattleEvents().ReceiptPickedUp.Publish(gearType); });
}
