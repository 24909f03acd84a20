#include "meta/events/CommonGameEventModel.h"

DateTime CommonGameEventModel::StartTime() const {
    return TimeUtils::PreviousDayOfWeek(StartDayOfWeek, StartHour);
}

EventSpan CommonGameEventModel::TimeBeforeActive() const {
    if (IsActive()) return {};
    return TimeUtils::NextDayOfWeek(StartDayOfWeek, StartHour) - TimeUtils::NowDateTime();
}

EventSpan CommonGameEventModel::TimeBeforeEnd() const {
    if (!IsActive()) return {};
    return StartTime() + EventDuration - TimeUtils::NowDateTime();
}
