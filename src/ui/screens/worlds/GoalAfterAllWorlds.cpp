#include "ui/screens/worlds/GoalAfterAllWorlds.h"

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "state/records/PlayerState.h"

std::string GoalAfterAllWorlds() {
    auto& hard = Runtime::PlayerState().hardMode;
    bool hardWorldsWait =
        !hard.active && hard.maxWorld < int(Runtime::LevelSettingsProvider().Get(GameMode::Hard).Levels().size());
    return Engine::Terms().Find(hardWorldsWait ? "worldmap.goal.hard" : "worldmap.goal.run");
}
