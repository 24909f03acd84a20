/*
 * Checks how answers of time servers are turned into milliseconds, and when the game asks for
 * them. Local servers give prepared answers, and the start options tell the service which one to
 * use. The options belong to the whole process, so the fixture resets them after each test.
 */
#include "core/StartOptions.h"
#include "core/time/TimeUtils.h"
#include "online/time/TimeServer.h"
#include "online/time/TrustedTimeService.h"
#include "support/LocalTimeServer.h"
#include "support/TestEngine.h"

using namespace std::chrono;

namespace {

// NTP counts seconds from 1900 in 32 bits, and the cast wraps around in the same way. The first
// day of 2040 is second 4,417,977,600, which becomes 123,010,304.
std::uint32_t SecondsOf(sys_days day) {
    return std::uint32_t(duration_cast<seconds>(day - sys_days(1900y / 1 / 1)).count());
}

/// The clock of the device always shows noon.
struct TrustedTimeTest : testing::Test {
    static constexpr auto today = sys_days(2026y / 7 / 12);
    TestEngine test{EngineOptions{.wallClock = milliseconds(today.time_since_epoch() + 12h).count()}};
    // Must be called before a service is created, because that asks at once.
    void Use(const std::string& server) {
        StartOptions options;
        options.timeServer = server;
        StartOptions::SetCurrent(options);
    }
    ~TrustedTimeTest() override { StartOptions::SetCurrent({}); }
};

}  // namespace

TEST(TimeServer, ReadsOnlyWholeAnswersOfServersThatKnowTheTime) {
    const auto summer = sys_days(2023y / 8 / 1), later = sys_days(2040y / 1 / 1);
    // The fraction counts parts of 2^32, so 2^31 is half a second, or 500 ms.
    EXPECT_EQ(ReadServerTime(TimeAnswer(SecondsOf(summer), 1u << 31)),
              milliseconds(summer.time_since_epoch()).count() + 500);
    EXPECT_EQ(ReadServerTime(TimeAnswer(SecondsOf(later), 0)), milliseconds(later.time_since_epoch()).count());
    // The last one is a byte shorter than the 48 bytes of an NTP answer.
    for (auto& bad : {TimeAnswer(0, 5), TimeAnswer(SecondsOf(summer), 0, 0xDC), std::vector<unsigned char>(47)})
        EXPECT_THROW(ReadServerTime(bad), Error);
}

TEST(TimeServer, IsAlsoReachedOverIPv6) {
    const std::int64_t now = 1'800'000'000'000;
    LocalTimeServer server(TimeAnswer(now), "::1");
    if (server.address == "::1:0") GTEST_SKIP() << "this device has no IPv6";
    EXPECT_EQ(GetNTPServerTime(server.address), now);
}

TEST_F(TrustedTimeTest, AsksAtOnceAndEveryNineMinutes) {
    LocalTimeServer server(TimeAnswer(SecondsOf(today) + 12 * 3600, 0));
    Use(server.address);
    int told = 0;
    TrustedTimeService service;
    service.SubscribeUpdateTime([&] { ++told; });
    service.UpdateTime();  // has no effect, because another request hasn't been answered yet
    test.Frames(3);
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(TimeUtils::isTimeTrusted());
    // Ends just before the 540 seconds are over; the next two seconds pass them.
    test.Seconds(9 * 60 - 1);
    EXPECT_EQ(told, 1);
    test.Seconds(2);
    EXPECT_EQ(told, 2);
    EXPECT_EQ(server.requests, 2);
}

TEST_F(TrustedTimeTest, GoesOnWithoutAServer) {
    Use("127.0.0.1:1");
    int told = 0;
    TrustedTimeService service;
    service.SubscribeUpdateTime([&] { ++told; });
    test.Frames(3);
    // Subscribers are told of the failure too, so nobody waits forever.
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(TimeUtils::isTimeTrusted());
}
