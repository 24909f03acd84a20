/*
 * Checks how a time server's answer is decoded and how the time service asks for it, using a small
 * UDP server on this machine instead of a public one. The server runs in its own thread and sends
 * back prepared 48-byte packets. The fixture fixes the device's clock and names the server through
 * the start options, which must be set before the service is created.
 */
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "StartOptions.h"
#include "core/TimeServer.h"
#include "core/TimeUtils.h"
#include "core/TrustedTimeService.h"
#include "engine/base/Time.h"
#include "support/TestEngine.h"

using namespace std::chrono;

namespace {

// Builds a packet that is zero except for its first byte and the time at bytes 40 to 47. Both
// numbers are written highest byte first: seconds 0x01020304 become 01 02 03 04.
std::vector<unsigned char> Answer(std::uint32_t seconds, std::uint32_t fraction, unsigned char first = 0x1C) {
    std::vector<unsigned char> bytes(48);
    bytes[0] = first;
    for (int i = 0; i < 4; ++i) {
        bytes[std::size_t(40 + i)] = (unsigned char)(seconds >> (24 - 8 * i));
        bytes[std::size_t(44 + i)] = (unsigned char)(fraction >> (24 - 8 * i));
    }
    return bytes;
}

// Counts from 1900 as NTP does. The 32 bits overflow in 2036, so a later day wraps: 2040 gives
// 4417977600 - 4294967296 = 123010304.
std::uint32_t SecondsOf(sys_days day) {
    return std::uint32_t(duration_cast<seconds>(day - sys_days(1900y / 1 / 1)).count());
}

/// Answers each request once, with what it is given.
struct LocalTimeServer {
    int socket = ::socket(AF_INET, SOCK_DGRAM, 0), requests = 0;
    std::string address;
    std::thread thread;
    explicit LocalTimeServer(std::vector<unsigned char> answer) {
        sockaddr_in here{};
        here.sin_family = AF_INET;
        here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(here);
        bind(socket, reinterpret_cast<sockaddr*>(&here), size);
        // No port was set, so bind picks a free one, and it has to be read back for the address.
        getsockname(socket, reinterpret_cast<sockaddr*>(&here), &size);
        address = "127.0.0.1:" + std::to_string(ntohs(here.sin_port));
        // Started last, when the socket is bound. The thread keeps its own copy of the answer but
        // uses this object's members, so the object must stay where it is.
        thread = std::thread([this, answer] {
            unsigned char bytes[100];
            sockaddr_in from{};
            socklen_t length = sizeof(from);
            while (recvfrom(socket, bytes, sizeof(bytes), 0, reinterpret_cast<sockaddr*>(&from), &length) == 48) {
                ++requests;
                sendto(socket, answer.data(), answer.size(), 0, reinterpret_cast<sockaddr*>(&from), length);
            }
        });
    }
    ~LocalTimeServer() {
        // The order matters: shutdown ends the blocking recvfrom, the loop stops because the
        // result is not 48, and the socket is closed only when the thread is done with it.
        shutdown(socket, SHUT_RDWR);
        thread.join();
        close(socket);
    }
};

/// The device's clock stands at noon.
struct TrustedTimeTest : testing::Test {
    static constexpr auto today = sys_days(2026y / 7 / 12);
    TestEngine test{EngineOptions{.wallClock = milliseconds(today.time_since_epoch() + 12h).count()}};
    void Use(const std::string& server) {
        StartOptions options;
        options.timeServer = server;
        StartOptions::SetCurrent(options);
    }
    // Options and trusted time are shared by the whole process and would otherwise leak into the
    // next test.
    ~TrustedTimeTest() override {
        StartOptions::SetCurrent({});
        TimeUtils::SetTrustedUTCNow({});
    }
};

}  // namespace

TEST(TimeServer, ReadsOnlyWholeAnswersOfServersThatKnowTheTime) {
    const auto summer = sys_days(2023y / 8 / 1), later = sys_days(2040y / 1 / 1);
    // A fraction of 2^31 is half of 2^32, hence 500 milliseconds.
    EXPECT_EQ(ReadServerTime(Answer(SecondsOf(summer), 1u << 31)),
              milliseconds(summer.time_since_epoch()).count() + 500);
    // The wrapped seconds must be read as 2040, not as 1903.
    EXPECT_EQ(ReadServerTime(Answer(SecondsOf(later), 0)), milliseconds(later.time_since_epoch()).count());
    // Refused are zero seconds, a first byte with its two top bits set, and a packet one byte too
    // short.
    for (auto& bad : {Answer(0, 5), Answer(SecondsOf(summer), 0, 0xDC), std::vector<unsigned char>(47)})
        EXPECT_THROW(ReadServerTime(bad), Error);
}

TEST_F(TrustedTimeTest, AsksAtOnceAndEveryNineMinutes) {
    LocalTimeServer server(Answer(SecondsOf(today) + 12 * 3600, 0));
    Use(server.address);
    int told = 0;
    TrustedTimeService service;
    service.SubscribeUpdateTime([&] { ++told; });
    service.UpdateTime();  // one is on its way already
    test.Frames(3);
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(TimeUtils::isTimeTrusted());
    // Stops a second before the nine minutes are over; the next two seconds cross them. Two
    // requests in total show that the extra UpdateTime sent nothing.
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
    // Listeners are told even when the request fails, so nobody waits forever, but the time stays
    // untrusted.
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(TimeUtils::isTimeTrusted());
}
