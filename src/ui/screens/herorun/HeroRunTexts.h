#pragma once

#include <string>

#include "meta/events/CommonGameEventModel.h"

enum class EventStates { NotStarted, InProgress, End };

/// What the entry in the menu and the event's page both tell of the hero run.
struct HeroRunTexts {
    /// `End`: it is over, and something can still be collected.
    static EventStates State();
    /// "End in 1d 05h 07m", or when it begins.
    static std::string Countdown(EventStates);
    static std::string FormatDuration(EventSpan);

    struct HoursAndMinutes {
        std::string hours, minutes;
    };
    /// Whole ones; the last seconds count as a minute.
    static HoursAndMinutes Split(EventSpan left);
};
