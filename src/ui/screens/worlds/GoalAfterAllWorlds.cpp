#include "ui/screens/worlds/GoalAfterAllWorlds.h"

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "state/records/PlayerState.h"

GoalAfterAllWorlds FindGoalAfterAllWorlds() {
    auto& state = Runtime::PlayerState();
    auto& hard = state.hardMode;
    auto isWon = [](GameMode mode, int worldsWon) {
        return worldsWon >= int(Runtime::LevelSettingsProvider().Get(mode).Levels().size());
    };
    bool allHard = isWon(GameMode::Hard, hard.maxWorld);
    bool lacksBoss = hard.active ? !allHard : !isWon(GameMode::Default, state.level->last_world);
    return lacksBoss                  ? GoalAfterAllWorlds::BeatTheBoss
           : !hard.active && !allHard ? GoalAfterAllWorlds::HardWorlds
                                      : GoalAfterAllWorlds::HeroRun;
}

std::string NameOfGoalAfterAllWorlds() {
    constexpr const char* terms[] = {"worldmap.goal.boss", "worldmap.goal.hard", "worldmap.goal.run"};
    return Engine::Terms().Find(terms[int(FindGoalAfterAllWorlds())]);
}
