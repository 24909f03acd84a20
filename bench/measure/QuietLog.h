#pragma once

#include <fmt/format.h>

#include "engine/base/Log.h"

/// While a QuietLog exists, only errors are logged, so that the measured times don't include logging. Errors are still
/// printed, since the times of a failing game mean nothing.
struct QuietLog {
    QuietLog() {
        Log::SetListener([](LogLevel level, std::string_view text) {
            if (level == LogLevel::Error) fmt::print(stderr, "error: {}\n", text);
        });
    }
    ~QuietLog() { Log::SetListener({}); }
};
