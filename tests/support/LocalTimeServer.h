#pragma once

#include <arpa/inet.h>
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

/// A time server that only this device can reach.
struct LocalTimeServer {
    int socket = ::socket(AF_INET, SOCK_DGRAM, 0), requests = 0;
    std::string address;
    std::thread thread;
    explicit LocalTimeServer(std::vector<unsigned char> answer) : LocalTimeServer([answer] { return answer; }) {}
    explicit LocalTimeServer(std::function<std::vector<unsigned char>()> tell) {
        sockaddr_in here{};
        here.sin_family = AF_INET;
        here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(here);
        bind(socket, reinterpret_cast<sockaddr*>(&here), size);
        getsockname(socket, reinterpret_cast<sockaddr*>(&here), &size);
        address = "127.0.0.1:" + std::to_string(ntohs(here.sin_port));
        thread = std::thread([this, tell] {
            unsigned char bytes[100];
            sockaddr_in from{};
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
