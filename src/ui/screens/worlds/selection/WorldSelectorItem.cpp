/*
 * Fills a world's card from its item and lights the planet as opened or locked. The item must be
 * assigned before OnStart, which copies picture and title from it once.
 */
#include "ui/screens/worlds/selection/WorldSelectorItem.h"

#include <algorithm>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "settings/catalogue/WorldFormatter.h"
#include "settings/catalogue/WorldItemView.h"
#include "state/records/PlayerState.h"

int WorldSelectorItem::GetWorldIndex() const {
    auto& levels = Runtime::LevelSettingsProvider().Current().Levels();
    // The first level in this world counts: found at index 2, it gives 3.
    auto first = item ? std::ranges::find(levels, item->type, &LevelInfo::world) : levels.end();
    return first == levels.end() ? 0 : int(first - levels.begin()) + 1;
}

void WorldSelectorItem::OnStart() {
    if (!item) return;
    image->icon = item->worldImage;
    title->SetValue(WorldFormatter::Numbered(GetWorldIndex(), item->nameKey.key));
}

void WorldSelectorItem::SetOpened(bool isOpened) {
    auto& light = isOpened ? openedMaterial : lockedMaterial;
    // Hard mode replaces the colour alone; the saturation still comes from openedMaterial.
    image->colour = isOpened && item && Runtime::PlayerState().hardMode.active ? item->hardModeColor : light.colour;
    image->Owner().Find<EffectGroup>()->saturation = light.saturation;
    lock->SetActive(!isOpened);
}
