// The drops that lie on the map, and those that the hero has taken.
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/GearDrop.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/BattleStateSaveModule.h"
#include "core/Runtime.h"
#include "state/currencies/ResourceSettings.h"

std::vector<Ref<IAnyDrop>> LevelController::GetDrop() const {
    return GetCurrentSectionData()->drop;
}

std::vector<Ref<IAnyDrop>> LevelController::GetAllLevelDrop() const {
    std::vector<Ref<IAnyDrop>> all;
    for (auto& section : sections) all.insert(all.end(), section.drop.begin(), section.drop.end());
    return all;
}

void LevelController::RegisterAbilityDropOnSection(AbilityDrop& drop) {
    sections[std::size_t(currentSectionIndex)].drop.emplace_back(&drop);
}

// The section's index is captured by value when the drop is registered. The hero may be in another
// section when the pickup is reported, and the payment must be noted for the section to which the
// drop belongs.
void LevelController::RegisterGearDropOnSection(GearDrop& drop) {
    sections[std::size_t(currentSectionIndex)].drop.emplace_back(&drop);
    disposables += drop.onPickup.Subscribe([this, &drop, section = currentSectionIndex](auto& gear) {
        BattleStateSaveModule::NotePaid({section, LevelSectionDropType::Gear, drop.rule});
        picked.gear.push_back(gear);
        if (auto* settings = Player()->Settings()) settings->PickEquip(gear);
    });
}

// The count goes to two places: `picked`, which belongs to this map, and the player's resources.
// If he owns 3 receipts of this type, a pickup of 2 raises the stored value to 5. As with gear,
// the payment is noted for the section in which the drop was registered.
void LevelController::RegisterGearReceiptDropOnSection(GearReceiptDrop& drop) {
    sections[std::size_t(currentSectionIndex)].drop.emplace_back(&drop);
    disposables += drop.onPickup.Subscribe([this, &drop, section = currentSectionIndex](GearType type, int count) {
        BattleStateSaveModule::NotePaid({section, LevelSectionDropType::Receipt, drop.rule});
        picked.AddReceipts(type, count);
        auto& owned = Runtime::ResourceSettings().Receipts(type);
        owned.SetValue(owned.Value() + float(count));
    });
}
