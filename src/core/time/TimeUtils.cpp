/*
 * Converts between time stamps in UTC milliseconds and local calendar days, and answers questions
 * about days and weeks. Functions that look for a local midnight or weekday convert to local time,
 * do their steps on whole days and convert the result back to UTC. The last part compares the
 * device's clock with the last network time, which SetTrustedUTCNow() stores, and holds the
 * switches that bypass this comparison.
 */
#include "core/time/TimeUtils.h"

#include <algorithm>
#include <cmath>

#include "engine/EngineLocal.h"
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
// c_encoding() counts from Sunday = 0, so DayOfWeek must use the same numbers.
static DayOfWeek WeekdayOf(sys_days day) {
    return DayOfWeek(weekday(day).c_encoding());
}

std::int64_t TimeUtils::Now() {
    return Engine::Time().WallClock();
}
DateTime TimeUtils::GetTimeFromStamp(double stamp) {
    constexpr double first = -62'135'596'800'000, last = 253'402'300'799'999;
    // Clamping comes before the cast, because converting a double that is too large for the
    // integer is undefined.
    return DateTime(milliseconds(std::int64_t(std::clamp(stamp, first, last))));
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
    // Goes back to the Sunday that begins the week: a Wednesday has the number 3, so 3 days are
    // subtracted.
    auto sunday = [](DateTime time) { return DayOf(time) - days(int(WeekdayOf(DayOf(time)))); };
    return sunday(first) == sunday(second);
}
// Tests for a different day, not a later one, so a stamp from a future day counts as well.
bool TimeUtils::PassedMidnight(double from) {
    return !AreFallSameDay(LocalNow(), LocalOf(from));
}
int TimeUtils::LocalDay(double stamp) {
    return int(DayOf(LocalOf(stamp)).time_since_epoch().count());
}
// Compares with the local day number that was saved along with `from`, so a change of time zone
// alone doesn't move the saved day. Without a usable `localDay` (0, or too far ahead) it falls
// back to the stamp.
bool TimeUtils::PassedMidnight(double from, int localDay) {
    auto now = double(Now());
    // If `from` is in the future, the device's clock was wrong when it was saved, so `localDay` is wrong, too.
    bool wasAhead = from > now + double(milliseconds(1h).count());
    if (localDay == 0 || localDay > LocalDay(now) + daysBetweenZones || wasAhead) return PassedMidnight(from);
    // With 19000 saved, day 19001 gives true. Day 18999, possible after a flight west, gives
    // false.
    return LocalDay(now) > localDay;
}
bool TimeUtils::PassedWeek(double from) {
    return !AreFallingInSameWeek(LocalNow(), LocalOf(from));
}
bool TimeUtils::TimeIsToday(double time) {
    return AreFallSameDay(GetTimeFromStamp(time), NowDateTime());
}
std::int64_t TimeUtils::NextMidnight(double from) {
    // The day is added in local time and only then converted, so the result follows the device's
    // time zone.
    return LocalToUTC(DayOf(LocalOf(from)) + days(1)).time_since_epoch().count();
}

DateTime TimeUtils::NextWeekStart(double from) {
    return LocalToUTC(GetLastDayOfWeek(LocalOf(from)) + days(1));
}
DateTime TimeUtils::GetFirstDayOfWeek(DateTime date, DayOfWeek firstDay) {
    // Starts on the day before `date`, so a date that is itself a `firstDay` gives the one a week
    // earlier. With Sunday as `firstDay`, both Wednesday the 10th and Sunday the 14th give Sunday
    // the 7th.
    auto day = DayOf(date) - days(1);
    while (WeekdayOf(day) != firstDay) day -= days(1);
    return day;
}
DateTime TimeUtils::GetLastDayOfWeek(DateTime date, DayOfWeek firstDay) {
    // Gives the first `firstDay` on or after `date`: in the example above, the 14th for both
    // dates.
    return GetFirstDayOfWeek(date, firstDay) + days(7);
}

DayOfWeek TimeUtils::FirstDayHere() {
    return DayOfWeek(Engine::Device().firstDayOfWeek);
}

DateTime TimeUtils::NextDayOfWeek(DayOfWeek dayOfWeek, int fromHours) {
    auto now = LocalNow();
    auto day = DayOf(now);
    // If the hour has passed today, the search starts tomorrow: on a Monday at 10:30, asking for
    // Monday at 9 gives the Monday of next week.
    if (fromHours < floor<hours>(now - day).count()) day += days(1);
    while (WeekdayOf(day) != dayOfWeek) day += days(1);
    return LocalToUTC(day + hours(fromHours));
}
DateTime TimeUtils::PreviousDayOfWeek(DayOfWeek dayOfWeek, int fromHours) {
    auto now = LocalNow();
    auto day = DayOf(now);
    // The reverse case: on a Monday at 10:30, Monday at 11 hasn't come yet, so the result is a
    // week ago, while Monday at 10 is today.
    if (floor<hours>(now - day).count() < fromHours) day -= days(1);
    while (WeekdayOf(day) != dayOfWeek) day -= days(1);
    return LocalToUTC(day + hours(fromHours));
}
std::int64_t TimeUtils::TotalMinutes(DateTime time) {
    return duration_cast<minutes>(time.time_since_epoch()).count();
}

namespace {
/// Kept in an EngineLocal, so that the values are reset when the game restarts.
struct TrustedTime {
    std::int64_t lastTrustedUTCNow = -62135596800000;  // means never: the first day of the year 1
    bool IgnoreTimeCheckDebug = false, IgnoreTimeCheck4Tutorial = false, IgnoreTimeCheck4Push = false;
};
}  // namespace

static TrustedTime& LastTrustedTime() {
    return EngineLocal<TrustedTime>();
}

/// The difference between the device's clock and the last network time, in milliseconds.
static std::int64_t Distance() {
    // The absolute value makes a clock that was set back count like one that was set forward.
    // Before the first network time the distance is huge.
    return std::abs(TimeUtils::Now() - LastTrustedTime().lastTrustedUTCNow);
}

bool TimeUtils::isTimeTrusted() {
    return LastTrustedTime().IgnoreTimeCheckDebug || Distance() <= maxTrustTimeDeltaWithoutInternet.count();
}
bool TimeUtils::isTimeTrustedForGift() {
    // The switches for tutorial and push act only here, through IgnoreTimeCheck(); isTimeTrusted()
    // looks at the debug switch alone.
    return IgnoreTimeCheck() || isTimeTrusted();
}
DateTime TimeUtils::trustedUTCNow() {
    const std::int64_t reach = maxTrustTimeDeltaWithoutInternet.count();
    // Limits how far the device's clock can lead. If `reach` were one hour and the network time
    // 12:00, a clock at 12:30 gives 12:30, but 15:00 and 9:00 both give 13:00.
    return DateTime(milliseconds(Distance() > reach ? LastTrustedTime().lastTrustedUTCNow + reach : Now()));
}
void TimeUtils::SetTrustedUTCNow(DateTime time) {
    LastTrustedTime().lastTrustedUTCNow = time.time_since_epoch().count();
}

bool TimeUtils::IgnoreTimeCheck() {
    auto& known = LastTrustedTime();
    return known.IgnoreTimeCheckDebug || known.IgnoreTimeCheck4Tutorial || known.IgnoreTimeCheck4Push;
}
void TimeUtils::SetIgnoreTimeCheck(bool on) {
    auto& known = LastTrustedTime();
    known.IgnoreTimeCheckDebug = on;
    // Switching off clears all three switches, while switching on sets only the debug one.
    if (!on) known.IgnoreTimeCheck4Tutorial = known.IgnoreTimeCheck4Push = false;
}
void TimeUtils::SetIgnoreTimeCheck4Tutorial() {
    LastTrustedTime().IgnoreTimeCheck4Tutorial = true;
}
void TimeUtils::SetIgnoreTimeCheck4Push() {
    LastTrustedTime().IgnoreTimeCheck4Push = true;
}
