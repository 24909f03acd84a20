#pragma once

#include <map>

#include "meta/events/HeroRunModule.h"

enum class GameEventType { HeroRun };

/// Owns the events that depend on the calendar.
class GameEventsModule {
public:
    explicit GameEventsModule(const GameSettings&);

    const CommonGameEventModel& GameEventModel(GameEventType type) const { return GameEventModels.at(type); }

    const std::map<GameEventType, CommonGameEventModel> GameEventModels;
    ::HeroRunModule HeroRunModule;
};
