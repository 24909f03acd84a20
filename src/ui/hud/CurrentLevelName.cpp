#include "ui/hud/CurrentLevelName.h"

#include "battle/level/LevelSettingsProvider.h"
#include "battle/level/SectionData.h"
#include "core/ConstantGameSettings.h"
#include "core/EventService.h"
#include "core/Runtime.h"

void CurrentLevelName::OnCreate() {
    if (!Runtime::ConstantGameSettings().isDebug) return Owner().Destroy();
    disposables += Runtime::EventService().Battle.SectionChanged.Subscribe([this](const SectionData& section) {
        auto& level = Runtime::LevelSettingsProvider().Current().LevelDataToLoad();
        Owner().Find<Text>()->SetValue(level.name + " - " + section.name);
    });
}
