#pragma once

#include <chrono>
#include <cstdint>

enum class DayOfWeek;  // Sunday is 0

/// What a clock shows, UTC or local: the calendar operations below don't ask which.
using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

/// The game's clock and calendar. A stamp is a moment in milliseconds since 1970, UTC; saved records hold stamps.
class TimeUtils {
public:
    static std::int64_t Now();
    static DateTime NowDateTime() { return GetTimeFromStamp(double(Now())); }
    static double GetStampFromTime(DateTime time) { return double(time.time_since_epoch().count()); }
    /// One beyond the years 1 to 9999, as a damaged save may hold it, becomes the nearest moment within them.
    static DateTime GetTimeFromStamp(double stamp);
    static DateTime UTCToLocal(DateTime);
    static DateTime LocalToUTC(DateTime);

    static bool AreFallSameDay(DateTime first, DateTime second);
    static bool AreFallingInSameWeek(DateTime first, DateTime second);  ///< weeks from Sunday to Saturday
    static bool PassedMidnight(double from);                            ///< the player's midnight
    static bool PassedWeek(double from);
    static bool TimeIsToday(double time);  ///< the same day in UTC
    static std::int64_t NextMidnight(double from);

    /// The local midnight eight days after the last first day of a week before the day of `from`; in UTC.
    static DateTime NextWeekStart(double from);
    /// The last such day strictly before the date.
    static DateTime GetFirstDayOfWeek(DateTime date, DayOfWeek firstDay = FirstDayHere());
    static DateTime GetLastDayOfWeek(DateTime date, DayOfWeek firstDay = FirstDayHere());
    static DayOfWeek FirstDayHere();  ///< as the player's country counts
    /// The nearest such day and full hour of the player's clock, from this hour on or back; in UTC.
    static DateTime NextDayOfWeek(DayOfWeek, int fromHours);
    static DateTime PreviousDayOfWeek(DayOfWeek, int fromHours);
    static std::int64_t TotalMinutes(DateTime);

    /// The device's clock can be set by anybody. It is trusted near the last time that the network told.
    static constexpr std::chrono::milliseconds maxTrustTimeDeltaWithoutInternet = std::chrono::minutes(10);
    static bool isTimeTrusted();
    /// The shop's gift, and nothing else, also takes the clock of a player whom its reminder or the tutorial leads
    /// there.
    static bool isTimeTrustedForGift();
    /// Never more than ten minutes past the last network time.
    static DateTime trustedUTCNow();
    static void SetTrustedUTCNow(DateTime);

    /// Somebody has reason to take the device's clock as it is.
    static bool IgnoreTimeCheck();
    /// On sets only the debug panel's flag, off clears all three.
    static void SetIgnoreTimeCheck(bool);
    static void SetIgnoreTimeCheck4Tutorial();
    static void SetIgnoreTimeCheck4Push();
};
