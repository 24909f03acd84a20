#pragma once

#include <chrono>
#include <cstdint>

enum class DayOfWeek;  // from Sunday (0) to Saturday

/// A date and time, UTC or local: the calendar functions below work with both.
using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

/// The game's clock and calendar. A stamp is a moment in milliseconds since 1970, UTC; saved records hold stamps.
class TimeUtils {
public:
    static std::int64_t Now();
    static DateTime NowDateTime() { return GetTimeFromStamp(double(Now())); }
    static double GetStampFromTime(DateTime time) { return double(time.time_since_epoch().count()); }
    /// A stamp outside of the years 1 to 9999, as in a damaged save, becomes the nearest moment within them.
    static DateTime GetTimeFromStamp(double stamp);
    static DateTime UTCToLocal(DateTime);
    static DateTime LocalToUTC(DateTime);

    static bool AreFallSameDay(DateTime first, DateTime second);
    static bool AreFallingInSameWeek(DateTime first, DateTime second);  ///< weeks from Sunday to Saturday
    /// Whether today is another local date than that of `from`.
    static bool PassedMidnight(double from);
    /// Whether the local date has advanced since `from`. `localDay` is the LocalDay() that was saved together with
    /// `from`, or 0 in older saves. So `from` keeps the date that it had then, even if the time zone has changed since.
    static bool PassedMidnight(double from, int localDay);
    static int LocalDay(double stamp);          ///< the date of `stamp` in the present time zone, in days since 1970
    static constexpr int daysBetweenZones = 2;  ///< the dates of two time zones differ by two days at most
    static bool PassedWeek(double from);
    static bool TimeIsToday(double time);  ///< whether `time` is on the present day in UTC
    static std::int64_t NextMidnight(double from);

    /// Returns when a first day of the week ends next: the local midnight after GetLastDayOfWeek(from), in UTC. Where
    /// weeks begin on Sunday, that is the start of a Monday.
    static DateTime NextWeekStart(double from);
    /// The last day before `date` (never `date` itself) that is this weekday.
    static DateTime GetFirstDayOfWeek(DateTime date, DayOfWeek firstDay = FirstDayHere());
    static DateTime GetLastDayOfWeek(DateTime date, DayOfWeek firstDay = FirstDayHere());
    static DayOfWeek FirstDayHere();  ///< the first day of the week in the player's country
    /// The next and the last time when it is this weekday and full hour in local time, returned in UTC. During that
    /// hour, both return its start.
    static DateTime NextDayOfWeek(DayOfWeek, int fromHours);
    static DateTime PreviousDayOfWeek(DayOfWeek, int fromHours);
    static std::int64_t TotalMinutes(DateTime);

    /// Since players can set the device's clock, it is trusted only within ten minutes of the last time that came from
    /// the network.
    static constexpr std::chrono::milliseconds maxTrustTimeDeltaWithoutInternet = std::chrono::minutes(10);
    static bool isTimeTrusted();
    /// Like isTimeTrusted(), for the shop's gift only: also true if the tutorial or a reminder has led the player to
    /// the gift.
    static bool isTimeTrustedForGift();
    /// The device's time if it is within ten minutes of the last network time, or else ten minutes after that.
    static DateTime trustedUTCNow();
    static void SetTrustedUTCNow(DateTime);

    /// Whether the debug panel, the tutorial or a reminder has switched off the check of the device's clock.
    static bool IgnoreTimeCheck();
    /// True sets only the flag of the debug panel. False clears all three flags.
    static void SetIgnoreTimeCheck(bool);
    static void SetIgnoreTimeCheck4Tutorial();
    static void SetIgnoreTimeCheck4Push();
};
