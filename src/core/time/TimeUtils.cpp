#include "core/time/TimeUtils.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/system/Device.h"

using namespace std::chrono;

static sys_days DayOf(DateTime time) {
    return floor<days>(time);
}
static DateTime LocalOf(double stamp) {
    return TimeUtils::UTCToLocal(TimeUtils::GetTimeFromStamp(stamp));
}
static DateTime LocalNow() {
    return TimeUtils::UTCToLocal(TimeUtils::NowDateTime());
}
static DayOfWeek WeekdayOf(sys_days day) {
    return DayOfWeek(weekday(day).c_encoding());
}

std::int64_t TimeUtils::Now() {
    return Engine::Time().WallClock();
}
DateTime TimeUtils::UTCToLocal(DateTime time) {
    return DateTime(milliseconds(Engine::Device().ToLocal(time.time_since_epoch().count())));
}
DateTime TimeUtils::LocalToUTC(DateTime time) {
    return DateTime(milliseconds(Engine::Device().ToUtc(time.time_since_epoch().count())));
}

bool TimeUtils::AreFallSameDay(DateTime first, DateTime second) {
    return DayOf(first) == DayOf(second);
}
bool TimeUtils::AreFallingInSameWeek(DateTime first, DateTime second) {
    auto sunday = [](DateTime time) { return DayOf(time) - days(int(WeekdayOf(DayOf(time)))); };
    return sunday(first) == sunday(second);
}
bool TimeUtils::PassedMidnight(double from) {
    return !AreFallSameDay(LocalNow(), LocalOf(from));
}
bool TimeUtils::PassedWeek(double from) {
    return !AreFallingInSameWeek(LocalNow(), LocalOf(from));
}
bool TimeUtils::TimeIsToday(double time) {
    return AreFallSameDay(GetTimeFromStamp(time), NowDateTime());
}
std::int64_t TimeUtils::NextMidnight(double from) {
    return LocalToUTC(DayOf(LocalOf(from)) + days(1)).time_since_epoch().count();
}

DateTime TimeUtils::NextWeekStart(double from) {
    return LocalToUTC(GetLastDayOfWeek(LocalOf(from)) + days(1));
}
DateTime TimeUtils::GetFirstDayOfWeek(DateTime date, DayOfWeek firstDay) {
    auto day = DayOf(date) - days(1);
    while (WeekdayOf(day) != firstDay) day -= days(1);
    return day;
}
DateTime TimeUtils::GetLastDayOfWeek(DateTime date, DayOfWeek firstDay) {
    return GetFirstDayOfWeek(date, firstDay) + days(7);
}

DayOfWeek TimeUtils::FirstDayHere() {
    return DayOfWeek(Engine::Device().firstDayOfWeek);
}

DateTime TimeUtils::NextDayOfWeek(DayOfWeek dayOfWeek, int fromHours) {
    auto now = LocalNow();
    auto day = DayOf(now);
    if (fromHours < floor<hours>(now - day).count()) day += days(1);
    while (WeekdayOf(day) != dayOfWeek) day += days(1);
    return LocalToUTC(day + hours(fromHours));
}
DateTime TimeUtils::PreviousDayOfWeek(DayOfWeek dayOfWeek, int fromHours) {
    auto now = LocalNow();
    auto day = DayOf(now);
    if (floor<hours>(now - day).count() < fromHours) day -= days(1);
    while (WeekdayOf(day) != dayOfWeek) day -= days(1);
    return LocalToUTC(day + hours(fromHours));
}
std::int64_t TimeUtils::TotalMinutes(DateTime time) {
    return duration_cast<minutes>(time.time_since_epoch()).count();
}

bool TimeUtils::isTimeTrusted() {
    return IgnoreTimeCheck() || std::abs(Now() - lastTrustedUTCNow) <= maxTrustTimeDeltaWithoutInternet.count();
}
DateTime TimeUtils::trustedUTCNow() {
    const std::int64_t last = lastTrustedUTCNow, now = Now(), reach = maxTrustTimeDeltaWithoutInternet.count();
    return DateTime(milliseconds(std::abs(now - last) > reach ? last + reach : now));
}
void TimeUtils::SetIgnoreTimeCheck(bool on) {
    IgnoreTimeCheckDebug = on;
    if (!on) IgnoreTimeCheck4Tutorial = IgnoreTimeCheck4Push = false;
}
