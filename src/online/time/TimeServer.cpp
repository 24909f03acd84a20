/*
 * Sends one request of 48 bytes over UDP and converts the answer to Unix time. `GetNTPServerTime`
 * does the network part and blocks its thread meanwhile; `ReadServerTime` only checks and
 * calculates. Failures of both are thrown as `Error`.
 */
#include "online/time/TimeServer.h"

#include <fmt/format.h>
#include <netdb.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <cstring>
#include <memory>
#include <utility>

#include "engine/base/Error.h"

// Needs at least four bytes, the highest first: 0, 0, 1, 2 gives 258.
static std::uint32_t BigEndian(std::span<const unsigned char> four) {
    return std::uint32_t(four[0]) << 24 | std::uint32_t(four[1]) << 16 | std::uint32_t(four[2]) << 8 | four[3];
}

std::int64_t ReadServerTime(std::span<const unsigned char> answer) {
    if (answer.size() < 48) throw Error("the time server's answer is too short");
    const std::uint32_t seconds = BigEndian(answer.subspan(40)), fraction = BigEndian(answer.subspan(44));
    // The top two bits are the leap indicator, where 3 means that the server's own clock isn't
    // synchronised.
    const bool synchronised = answer[0] >> 6 != 3;
    if (!synchronised || seconds == 0) throw Error("the time server doesn't know the time");
    // The counter starts again at 0 in 2036, so small numbers mean a time after that.
    const std::int64_t era = seconds < (1u << 31) ? std::int64_t(1) << 32 : 0;
    const std::int64_t from1900To1970 = 2'208'988'800;
    // The fraction counts 1/2^32 seconds and needs 64 bits for the product. For example,
    // 3913056000 seconds and a fraction of 2^31 give 1704067200 * 1000 + 500.
    return (era + seconds - from1900To1970) * 1000 + std::int64_t(std::uint64_t(fraction) * 1000 >> 32);
}

using Address = std::unique_ptr<addrinfo, decltype(&freeaddrinfo)>;

static Address LookUp(const std::string& text, int family) {
    auto colon = text.rfind(':');
    auto host = text.substr(0, colon), port = colon == text.npos ? "123" : text.substr(colon + 1);
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_family = family;
    wanted.ai_socktype = SOCK_DGRAM;
    if (int problem = getaddrinfo(host.c_str(), port.c_str(), &wanted, &found))
        throw Error(fmt::format("{}: {}", host, gai_strerror(problem)));
    return {found, freeaddrinfo};
}

// Must be called right after the failed call, before another one changes `errno`.
static Error Failure(const std::string& address) {
    return Error(fmt::format("{}: {}", address, std::strerror(errno)));
}

namespace {
struct Socket {
    int number = -1;
    ~Socket() { close(number); }

    /// Throws if addresses of this family don't lead to the server.
    void Connect(const std::string& address, int family) {
        auto place = LookUp(address, family);
        // A second attempt closes the socket of the first.
        close(std::exchange(number, socket(family, SOCK_DGRAM | SOCK_CLOEXEC, 0)));
        // For UDP, this sends nothing and only fixes the destination. So a server that stays
        // silent over IPv4 doesn't lead to an attempt over IPv6.
        if (connect(number, place->ai_addr, place->ai_addrlen) != 0) throw Failure(address);
    }
};
}  // namespace

std::int64_t GetNTPServerTime(const std::string& address) {
    Socket socket;
    try {
        socket.Connect(address, AF_INET);
    } catch (const Error&) {
        socket.Connect(address, AF_INET6);  // some networks have nothing else
    }
    const timeval limit{.tv_sec = 3, .tv_usec = 0};
    setsockopt(socket.number, SOL_SOCKET, SO_RCVTIMEO, &limit, sizeof(limit));

    std::array<unsigned char, 48> packet{0x1B};  // protocol version 3, request of a client
    ssize_t received = send(socket.number, packet.data(), packet.size(), 0);
    if (received > 0) received = recv(socket.number, packet.data(), packet.size(), 0);
    // Also reached when the time limit has expired, because `recv` then returns -1.
    if (received < 0) throw Failure(address);
    // The buffer still contains the request, so only the received bytes may be read.
    return ReadServerTime(std::span(packet).first(std::size_t(received)));
}
