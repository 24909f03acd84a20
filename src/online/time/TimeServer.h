#pragma once

#include <cstdint>
#include <span>
#include <string>

/// Asks a time server (RFC 5905), "host:port", and waits up to three seconds for the answer. Returns milliseconds since
/// 1970, UTC. Throws when there is no answer, or one without a valid time.
std::int64_t GetNTPServerTime(const std::string& address);

/// The time in a server's answer. Throws when it has no valid time.
std::int64_t ReadServerTime(std::span<const unsigned char> answer);
