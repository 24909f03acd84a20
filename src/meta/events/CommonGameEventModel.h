#pragma once

#include "core/time/TimeUtils.h"

/// A length of time between stamps, which out of a save may be any.
using EventSpan = std::chrono::duration<double, std::milli>;

inline EventSpan TimeSince(std::int64_t stamp) {
    return EventSpan(double(TimeUtils::Now()) - double(stamp));
}

/// A window that opens every week, by the player's own clock.
struct CommonGameEventModel {
    DayOfWeek StartDayOfWeek{};
    int StartHour = 0;
    std::chrono::hours EventDuration{};

    /// When it opened last.
    DateTime StartTime() const;
    /// So many hours later on his clock, also when summer time begins or ends between.
    DateTime EndTime() const;
    bool IsActive() const { return EndTime() > TimeUtils::NowDateTime(); }
    EventSpan TimeBeforeActive() const;  ///< none while it is open
    EventSpan TimeBeforeEnd() const;     ///< none while it is closed
};
