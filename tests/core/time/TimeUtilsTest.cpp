/*
 * Checks the calendar of the game: whether a day or week has passed, where weekdays fall and
 * whether the device's clock can be believed. Tests write local times in Berlin, which the helpers
 * turn into UTC stamps in milliseconds; SetNow makes such a time the engine's present. The dates
 * lie in 2023, so weekdays and the change of the clocks are fixed.
 */
#include "core/time/TimeUtils.h"

#include "engine/base/Time.h"
#include "engine/system/Device.h"
#include "support/TestEngine.h"

using namespace std::chrono;

namespace {

// Weekdays count from Sunday as 0.
constexpr auto sunday = DayOfWeek(0), monday = DayOfWeek(1), saturday = DayOfWeek(6);

/// The time zone is Berlin, which is two hours ahead of UTC in summer.
struct TimeUtilsTest : testing::Test {
    TestEngine test;
    TimeUtilsTest() { Engine::Device().SetTimeZone("Europe/Berlin"); }
    static DateTime At(int month, int day, int hour = 0, int minute = 0) {
        return sys_days(year(2023) / month / day) + hours(hour) + minutes(minute);
    }
    // Goes through UTC: 0:30 on July 12 in Berlin is stamped as 22:30 on July 11.
    static double Stamp(DateTime local) { return TimeUtils::GetStampFromTime(TimeUtils::LocalToUTC(local)); }
    static void SetNow(DateTime local) { Engine::Time().SetWallClock(std::int64_t(Stamp(local))); }
};

}  // namespace

TEST_F(TimeUtilsTest, CountsThePlayersDays) {
    SetNow(At(7, 12, 0, 30));  // a Wednesday; in UTC it is still Tuesday
    EXPECT_TRUE(TimeUtils::PassedMidnight(Stamp(At(7, 11, 23, 59))));
    // The same day number and hour a month earlier: comparing the day of the month alone would
    // miss it.
    EXPECT_TRUE(TimeUtils::PassedMidnight(Stamp(At(6, 12, 0, 30))));
    // Midnight itself already belongs to the new day.
    EXPECT_FALSE(TimeUtils::PassedMidnight(Stamp(At(7, 12, 0, 0))));
    // TimeIsToday goes by UTC days, unlike PassedMidnight. It is 22:30 UTC on July 11 now; 3:00
    // local on that date is 1:00 UTC of the same day, while 2:00 local on July 12 is 0:00 UTC of
    // the next.
    EXPECT_TRUE(TimeUtils::TimeIsToday(Stamp(At(7, 11, 3, 0))));
    EXPECT_FALSE(TimeUtils::TimeIsToday(Stamp(At(7, 12, 2, 0))));
    EXPECT_EQ(TimeUtils::NextMidnight(Stamp(At(7, 12, 12))), Stamp(At(7, 13)));
    // A day isn't always 24 hours long, so adding a fixed length to the last midnight would be an
    // hour off.
    EXPECT_EQ(TimeUtils::NextMidnight(Stamp(At(3, 26, 1))) - Stamp(At(3, 26)), 23 * 3'600'000) << "clocks go forward";
}

TEST_F(TimeUtilsTest, CountsWeeks) {
    SetNow(At(7, 16));  // a Sunday
    // The week begins with Sunday: an hour after Saturday 23:00 a new one has started, while the
    // following Saturday is still in it.
    EXPECT_TRUE(TimeUtils::PassedWeek(Stamp(At(7, 15, 23))));
    SetNow(At(7, 22));
    EXPECT_FALSE(TimeUtils::PassedWeek(Stamp(At(7, 16))));

    // For a Sunday the result is the Sunday a week earlier, not the day itself.
    EXPECT_EQ(TimeUtils::GetFirstDayOfWeek(At(7, 16, 5), sunday), At(7, 9)) << "strictly before";
    EXPECT_EQ(TimeUtils::GetFirstDayOfWeek(At(7, 12), sunday), At(7, 9));
    EXPECT_EQ(TimeUtils::GetLastDayOfWeek(At(7, 12), monday), At(7, 17));
}

TEST_F(TimeUtilsTest, FindsTheNextAndThePreviousWeekday) {
    struct {
        int hour;
        DateTime next, previous;
    } cases[] = {
        {9, At(7, 15, 10), At(7, 8, 10)},
        {10, At(7, 15, 10), At(7, 15, 10)},
        {11, At(7, 22, 10), At(7, 15, 10)},
    };
    for (auto& now : cases) {
        // Whole hours are compared, not minutes: at 10:30 today's 10:00 is both the next and the
        // previous one. An hour earlier the previous is a week back, an hour later the next is a
        // week ahead.
        SetNow(At(7, 15, now.hour, 30));  // a Saturday
        EXPECT_EQ(TimeUtils::UTCToLocal(TimeUtils::NextDayOfWeek(saturday, 10)), now.next) << now.hour;
        EXPECT_EQ(TimeUtils::UTCToLocal(TimeUtils::PreviousDayOfWeek(saturday, 10)), now.previous) << now.hour;
    }
}

TEST_F(TimeUtilsTest, TrustsTheDeviceNearTheNetworksTime) {
    SetNow(At(7, 12, 12));
    EXPECT_FALSE(TimeUtils::isTimeTrusted());
    auto told = TimeUtils::NowDateTime();
    TimeUtils::SetTrustedUTCNow(told);
    // Ten minutes either way still count as trusted, and the trusted time then moves with the
    // device's clock.
    for (int ahead : {0, 9, 10, -10}) {
        SetNow(At(7, 12, 12) + minutes(ahead));
        EXPECT_TRUE(TimeUtils::isTimeTrusted()) << ahead;
        EXPECT_EQ(TimeUtils::trustedUTCNow(), told + minutes(ahead));
    }
    for (int ahead : {11, -11}) {
        SetNow(At(7, 12, 12) + minutes(ahead));
        EXPECT_FALSE(TimeUtils::isTimeTrusted()) << ahead;
        // Stays at the latest trusted time, also for the clock that is behind, although the last
        // one returned was ten minutes before told.
        EXPECT_EQ(TimeUtils::trustedUTCNow(), told + minutes(10));
    }
    for (auto lead : {TimeUtils::SetIgnoreTimeCheck4Push, TimeUtils::SetIgnoreTimeCheck4Tutorial}) {
        lead();
        EXPECT_TRUE(TimeUtils::isTimeTrustedForGift());
        EXPECT_FALSE(TimeUtils::isTimeTrusted()) << "for nothing but the gift";
        // Lifts either exemption, so the second turn starts without the first one's.
        TimeUtils::SetIgnoreTimeCheck(false);
        EXPECT_FALSE(TimeUtils::isTimeTrustedForGift());
    }
}

TEST_F(TimeUtilsTest, AStampOfADamagedSaveIsAMomentToo) {
    // Stamps far outside the calendar are held to the years 1 and 9999.
    for (auto [stamp, year] : {std::pair(INT64_MAX, 9999), {INT64_MIN, 1}})
        EXPECT_EQ(year_month_day(floor<days>(TimeUtils::GetTimeFromStamp(double(stamp)))).year(),
                  std::chrono::year(year));
}
