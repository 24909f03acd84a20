#pragma once

#include "core/time/TimeUtils.h"

/// A duration between two stamps. It is a double, since a damaged save may hold any stamp.
using EventSpan = std::chrono::duration<double, std::milli>;

inline EventSpan TimeSince(std::int64_t stamp) {
    return EventSpan(double(TimeUtils::Now()) - double(stamp));
}

/// The time window of a weekly event, in the player's local time.
struct CommonGameEventModel {
    DayOfWeek StartDayOfWeek{};
    int StartHour = 0;
    std::chrono::hours EventDuration{};

    /// The last time when the window has opened.
    DateTime StartTime() const;
    /// `EventDuration` later on the local clock, even if summer time begins or ends in between.
    DateTime EndTime() const;
    bool IsActive() const { return EndTime() > TimeUtils::NowDateTime(); }
    EventSpan TimeBeforeActive() const;  ///< 0 while the window is open
    EventSpan TimeBeforeEnd() const;     ///< 0 while the window is closed
};
