/*
 * Offers the balance's hero presets in a dropdown and applies the chosen one to the player's
 * state. The list is rebuilt each time the panel opens, with a heading as its first entry, so
 * entries and presets are offset by one.
 */
#include "debug/pages/CharacterPresetController.h"

#include "core/Runtime.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipData.h"
#include "state/gear/EquipGear.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"

void CharacterPresetController::OnCreate() {
    selectPreset->onChange.Subscribe([this] {
        // Value 0 is the heading and applies nothing. Entry 3 applies the preset at index 2.
        if (int chosen = selectPreset->Value())
            ChangePreset(Runtime::GameSettings().developmentCharacterPresets.at(std::size_t(chosen - 1)));
    });
}

void CharacterPresetController::UpdateState() {
    std::vector<std::string> options{"Character"};
    for (auto& preset : Runtime::GameSettings().developmentCharacterPresets) options.push_back(preset.developName);
    selectPreset->SetValue(0);
    selectPreset->SetOptions(std::move(options));
}

/// Raises the hero's rank if it is too low for the level.
static void RaiseRankFor(const std::string& hero, int level) {
    auto& levels = PlayerSettings::GetCharacterSettings(hero).levels;
    // Levels count from 1, the list from 0. With 20 levels, level 25 is clamped to 20 and reads
    // index 19; level 0 is clamped to 1 and reads index 0.
    int needed = levels.at(std::size_t(std::clamp(level, 1, int(levels.size())) - 1)).ratingNeeded;
    auto& rating = Runtime::PlayerSettings().GetCharacterProgression(hero).rating;
    if (rating.Value() < needed) rating.SetValue(needed);
}

void CharacterPresetController::ChangePreset(const CharacterPresetExport& preset) {
    EquipData::Gears pieces;
    // All pieces are built before the player's state is touched, so an unknown piece throws while
    // nothing has changed.
    for (auto& [gear, quality, level] : preset.slots)
        pieces.push_back(std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(gear), quality, level));

    Runtime::PlayerSettings().SetCharacter(preset.name);
    // The rank goes first, since each level has a rating that it needs.
    RaiseRankFor(preset.name, preset.level);
    Runtime::PlayerSettings().SetCharacterLevel(preset.name, preset.level);
    auto all = Runtime::EquipData().Equipment();
    // Removes only what this hero owned; the pieces of other heroes stay in the list.
    std::erase_if(all, [&](auto& item) { return item->owner == preset.name; });
    all.insert(all.end(), pieces.begin(), pieces.end());
    Runtime::EquipData().SetEquipment(all);
    for (auto& piece : pieces) piece->Equip();
}
