#pragma once

#include <string>
#include <string_view>

#include "meta/events/CommonGameEventModel.h"

enum class EventStates { NotStarted, InProgress, End };

/// Texts that the menu's banner and the event's page both show.
struct HeroRunTexts {
    /// `End` means that the event is over and rewards can still be collected.
    static EventStates State();
    /// The time until the event begins or ends, like "End in 1d 05h 07m", or on its page "Ends in 1d 05h 07m".
    static std::string Countdown(EventStates, bool isOnPage = false);
    static std::string FormatDuration(EventSpan);

    /// The time left in hours and minutes. It is rounded down, but is at least one minute.
    static std::string HoursAndMinutes(EventSpan left, std::string_view term);
};
