#include "meta/events/GameEventsModule.h"

#include "settings/schema/GameSettings.h"

static CommonGameEventModel WindowOf(const HeroRunSettings& run) {
    return {run.EventStart, run.EventStartHour, std::chrono::hours(run.HeroRunDuration)};
}

GameEventsModule::GameEventsModule(const GameSettings& gs)
    : GameEventModels{{GameEventType::HeroRun, WindowOf(gs.data.heroRunSettings)}},
      HeroRunModule(gs, GameEventModel(GameEventType::HeroRun)) {}
