#pragma once

#include <arpa/inet.h>
#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdint>
#include <functional>
#include <string>
#include <thread>
#include <vector>

/// The answer of a time server. It contains the seconds since 1900, and a fraction of a second.
inline std::vector<unsigned char> TimeAnswer(std::uint32_t seconds, std::uint32_t fraction,
                                             unsigned char first = 0x1C) {
    std::vector<unsigned char> bytes(48);
    bytes[0] = first;
    for (int i = 0; i < 4; ++i) {
        bytes[std::size_t(40 + i)] = (unsigned char)(seconds >> (24 - 8 * i));
        bytes[std::size_t(44 + i)] = (unsigned char)(fraction >> (24 - 8 * i));
    }
    return bytes;
}

/// The answer of a time server for a time in milliseconds since 1970.
inline std::vector<unsigned char> TimeAnswer(std::int64_t time) {
    return TimeAnswer(std::uint32_t(time / 1000 + 2'208'988'800), std::uint32_t(((time % 1000 << 32) + 999) / 1000));
}

/// A time server that only this device can reach. `host` is 127.0.0.1 or ::1.
struct LocalTimeServer {
    int socket = -1, requests = 0;
    std::string address;
    std::thread thread;
    explicit LocalTimeServer(std::vector<unsigned char> answer, const char* host = "127.0.0.1")
        : LocalTimeServer([answer] { return answer; }, host) {}
    explicit LocalTimeServer(std::function<std::vector<unsigned char>()> tell, const char* host = "127.0.0.1") {
        addrinfo* here = nullptr;
        getaddrinfo(host, "0", nullptr, &here);
        socket = ::socket(here->ai_family, SOCK_DGRAM, 0);
        bind(socket, here->ai_addr, here->ai_addrlen);
        freeaddrinfo(here);
        sockaddr_in6 bound{};  // has its port at the same place as an IPv4 address
        socklen_t size = sizeof(bound);
        getsockname(socket, reinterpret_cast<sockaddr*>(&bound), &size);
        address = host + (":" + std::to_string(ntohs(bound.sin6_port)));
        thread = std::thread([this, tell] {
            unsigned char bytes[100];
            sockaddr_in6 from{};
            socklen_t length = sizeof(from);
            while (recvfrom(socket, bytes, sizeof(bytes), 0, reinterpret_cast<sockaddr*>(&from), &length) == 48) {
                ++requests;
                auto answer = tell();
                sendto(socket, answer.data(), answer.size(), 0, reinterpret_cast<sockaddr*>(&from), length);
            }
        });
    }
    ~LocalTimeServer() {
        shutdown(socket, SHUT_RDWR);
        thread.join();
        close(socket);
    }
};
