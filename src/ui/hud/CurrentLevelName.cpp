/*
 * Writes the level's name and the section's original name, joined by " - ", into the Text of its
 * object each time the section changes.
 */
#include "ui/hud/CurrentLevelName.h"

#include "battle/level/map/SectionData.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "settings/catalogue/ConstantGameSettings.h"

void CurrentLevelName::OnCreate() {
    // Returns before subscribing, so no handler is left behind.
    if (!Runtime::ConstantGameSettings().isDebug) return Owner().Destroy();
    disposables += Runtime::EventService().Battle.SectionChanged.Subscribe([this](const SectionData& section) {
        auto& level = Runtime::LevelSettingsProvider().Current().LevelDataToLoad();
        Owner().Find<Text>()->SetValue(level.name + " - " + section.originalName);
    });
}
