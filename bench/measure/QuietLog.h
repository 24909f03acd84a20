#pragma once

#include <fmt/format.h>

#include "engine/base/Log.h"

/// While it exists, nothing is logged, so that logging doesn't count in the measured times. Errors are still printed:
/// the figures of a failing game mean nothing.
struct QuietLog {
    QuietLog() {
        Log::SetListener([](LogLevel level, std::string_view text) {
            if (level == LogLevel::Error) fmt::print(stderr, "error: {}\n", text);
        });
    }
    ~QuietLog() { Log::SetListener({}); }
};
