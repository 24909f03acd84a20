#pragma once

#include <chrono>
#include <cstdint>

enum class DayOfWeek;  // Sunday is 0

/// A date and time, UTC or local: the calendar functions below work with both.
using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

/// The game's clock and calendar. A stamp is a moment in milliseconds since 1970, UTC; saved records hold stamps.
class TimeUtils {
public:
    static std::int64_t Now();
    static DateTime NowDateTime() { return GetTimeFromStamp(double(Now())); }
    static double GetStampFromTime(DateTime time) { return double(time.time_since_epoch().count()); }
    /// A stamp beyond the years 1 to 9999, as a damaged save may hold it, becomes the nearest moment within them.
    static DateTime GetTimeFromStamp(double stamp);
    static DateTime UTCToLocal(DateTime);
    static DateTime LocalToUTC(DateTime);

    static bool AreFallSameDay(DateTime first, DateTime second);
    static bool AreFallingInSameWeek(DateTime first, DateTime second);  ///< weeks from Sunday to Saturday
    static bool PassedMidnight(double from);                            ///< local midnight
    /// Whether a local midnight has passed since `from`, which was saved together with its LocalDay (0 in older saves).
    /// Unlike the function above, it isn't misled when the player changes the time zone.
    static bool PassedMidnight(double from, int localDay);
    static int LocalDay(double stamp);          ///< the date in the present time zone, in days since 1970
    static constexpr int daysBetweenZones = 2;  ///< the most by which time zones differ in the date
    static bool PassedWeek(double from);
    static bool TimeIsToday(double time);  ///< the same day in UTC
    static std::int64_t NextMidnight(double from);

    /// The local midnight after GetLastDayOfWeek() of `from`; in UTC.
    static DateTime NextWeekStart(double from);
    /// The last `firstDay` strictly before the date.
    static DateTime GetFirstDayOfWeek(DateTime date, DayOfWeek firstDay = FirstDayHere());
    static DateTime GetLastDayOfWeek(DateTime date, DayOfWeek firstDay = FirstDayHere());
    static DayOfWeek FirstDayHere();  ///< depends on the player's country
    /// The next and the last time when it is this weekday and this full hour in local time. Both are returned in UTC.
    static DateTime NextDayOfWeek(DayOfWeek, int fromHours);
    static DateTime PreviousDayOfWeek(DayOfWeek, int fromHours);
    static std::int64_t TotalMinutes(DateTime);

    /// Players can set the device's clock. It is trusted only near the last time that came from the network.
    static constexpr std::chrono::milliseconds maxTrustTimeDeltaWithoutInternet = std::chrono::minutes(10);
    static bool isTimeTrusted();
    /// Only for the shop's gift: also true when the tutorial or a reminder has led the player to it.
    static bool isTimeTrustedForGift();
    /// The present time, but at most ten minutes past the last network time.
    static DateTime trustedUTCNow();
    static void SetTrustedUTCNow(DateTime);

    /// Whether the debug panel, the tutorial or a reminder has switched the check off.
    static bool IgnoreTimeCheck();
    /// True sets only the debug panel's flag, false clears all three.
    static void SetIgnoreTimeCheck(bool);
    static void SetIgnoreTimeCheck4Tutorial();
    static void SetIgnoreTimeCheck4Push();
};
