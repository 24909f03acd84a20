#pragma once

#include <fmt/format.h>

#include "engine/base/Log.h"

/// While it lives, the log keeps out of the figures. Errors are still told: a game that fails measures nothing.
struct QuietLog {
    QuietLog() {
        Log::SetListener([](LogLevel level, std::string_view text) {
            if (level == LogLevel::Error) fmt::print(stderr, "error: {}\n", text);
        });
    }
    ~QuietLog() { Log::SetListener({}); }
};
