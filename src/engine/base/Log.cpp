#include "engine/base/Log.h"

#include <fmt/format.h>

#include <cstdio>
#include <exception>

static Log::Listener& CurrentListener() {
    static Log::Listener listener;
    return listener;
}

void Log::SetListener(Listener listener) {
    CurrentListener() = std::move(listener);
}

void Log::Write(LogLevel level, std::string_view text) {
    if (CurrentListener()) return CurrentListener()(level, text);
    const char* sign = level == LogLevel::Info ? "" : level == LogLevel::Warning ? "warning: " : "error: ";
    fmt::print(stderr, "{}{}\n", sign, text);
}

void Log::Caught(std::string_view where) {
    try {
        throw;
    } catch (const std::exception& error) {
        Error(fmt::format("{}: {}", where, error.what()));
    } catch (...) {
        Error(fmt::format("{}: unknown failure", where));
    }
}
