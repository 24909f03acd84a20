#pragma once

#include <cstdint>
#include <span>
#include <string>

/// Asks a time server (RFC 5905) for the time: over IPv4 or, where that doesn't lead to the server, over IPv6. Waits up
/// to three seconds for the answer. `address` is "host:port". Returns milliseconds since 1970, in UTC. Throws if there
/// is no answer with a valid time.
std::int64_t GetNTPServerTime(const std::string& address);

/// Reads the time from a server's answer. Throws if it doesn't contain a valid time.
std::int64_t ReadServerTime(std::span<const unsigned char> answer);
