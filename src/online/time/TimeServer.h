#pragma once

#include <cstdint>
#include <span>
#include <string>

/// Asks a time server (RFC 5905), "host:port", and waits for the answer, three seconds at most. In milliseconds since
/// 1970, UTC. Throws when there is none, or none that tells the time.
std::int64_t GetNTPServerTime(const std::string& address);

/// The time in such an answer. Throws when it tells none.
std::int64_t ReadServerTime(std::span<const unsigned char> answer);
