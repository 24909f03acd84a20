#pragma once

#include "core/time/TimeUtils.h"

/// The duration between two time stamps. A damaged save can contain any stamp, so an integer could overflow here.
using EventSpan = std::chrono::duration<double, std::milli>;

inline EventSpan TimeSince(std::int64_t stamp) {
    return EventSpan(double(TimeUtils::Now()) - double(stamp));
}

/// The period in which a weekly event is open. It begins by the player's local time.
struct CommonGameEventModel {
    DayOfWeek StartDayOfWeek{};
    int StartHour = 0;
    std::chrono::hours EventDuration{};

    /// The last time at which the event has opened.
    DateTime StartTime() const;
    bool IsActive() const { return StartTime() + EventDuration > TimeUtils::NowDateTime(); }
    EventSpan TimeBeforeActive() const;  ///< 0 while the event is open
    EventSpan TimeBeforeEnd() const;     ///< 0 while the event is closed
};
