#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdint>
#include <string>
#include <thread>
#include <vector>

/// What a time server says: seconds since 1900 and their fraction.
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

/// A time server on this device's own address. It gives one answer to everybody.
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
        getsockname(socket, reinterpret_cast<sockaddr*>(&here), &size);
        address = "127.0.0.1:" + std::to_string(ntohs(here.sin_port));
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
        shutdown(socket, SHUT_RDWR);
        thread.join();
        close(socket);
    }
};
