#pragma once

#include <map>

#include "meta/events/HeroRunModule.h"

enum class GameEventType { HeroRun };

/// The events that come and go with the calendar.
class GameEventsModule {
public:
    explicit GameEventsModule(const GameSettings&);

    const CommonGameEventModel& GameEventModel(GameEventType type) const { return GameEventModels.at(type); }

    const std::map<GameEventType, CommonGameEventModel> GameEventModels;
    ::HeroRunModule HeroRunModule;
};

/// That of the running game.
HeroRunModule& TheHeroRun();
