#include "ui/screens/worlds/GoalAfterAllWorlds.h"

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "state/records/PlayerState.h"

std::string GoalAfterAllWorlds() {
    auto& state = Runtime::PlayerState();
    auto& hard = state.hardMode;
    auto isWon = [](GameMode mode, int worldsWon) {
        return worldsWon >= int(Runtime::LevelSettingsProvider().Get(mode).Levels().size());
    };
    bool allHard = isWon(GameMode::Hard, hard.maxWorld);
    bool lacksBoss = hard.active ? !allHard : !isWon(GameMode::Default, state.level->last_world);
    return Engine::Terms().Find(lacksBoss                  ? "worldmap.goal.boss"
                                : !hard.active && !allHard ? "worldmap.goal.hard"
                                                           : "worldmap.goal.run");
}
