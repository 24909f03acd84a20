#include "engine/base/Log.h"

#include <fmt/format.h>

#include <cstdio>
#include <exception>
#include <thread>
#include <utility>

#include "engine/base/LogLines.h"

static Log::Listener& CurrentListener() {
    static Log::Listener listener;
    return listener;
}

void Log::SetListener(Listener listener) {
    CurrentListener() = std::move(listener);
}

/// Removes the tags for colours, which only the game's own labels can show.
static std::string WithoutColours(std::string_view text) {
    std::string plain;
    while (!text.empty()) {
        bool mark = text.starts_with("<color=") || text.starts_with("</color>");
        if (!mark) plain += text[0];
        text.remove_prefix(mark ? std::min(text.find('>'), text.size() - 1) + 1 : 1);
    }
    return plain;
}

Signal<LogLevel, std::string_view, std::string_view>& LogLines() {
    static Signal<LogLevel, std::string_view, std::string_view> lines;
    return lines;
}

static const auto mainThread = std::this_thread::get_id();

static void TellListeners(LogLevel level, std::string_view text, std::string_view stackTrace) {
    static bool isTelling = false;
    if (std::this_thread::get_id() != mainThread || std::exchange(isTelling, true)) return;
    LogLines().Raise(level, text, stackTrace);
    isTelling = false;
}

void Log::Write(LogLevel level, std::string_view text, std::string_view stackTrace) {
    TellListeners(level, text, stackTrace);
    if (CurrentListener()) return CurrentListener()(level, text);
    const char* sign = level == LogLevel::Info ? "" : level == LogLevel::Warning ? "warning: " : "error: ";
    // Unlike fmt::print(), this doesn't throw when the terminal has gone or the disk is full.
    std::fputs(fmt::format("{}{}\n", sign, WithoutColours(text)).c_str(), stderr);
}

void Log::Error(std::string_view text, std::source_location place) {
    Write(LogLevel::Error, text, fmt::format("at {}:{}", place.file_name(), place.line()));
}

void Log::Caught(std::string_view where, std::source_location place) {
    try {
        throw;
    } catch (const std::exception& error) {
        Error(fmt::format("{}: {}", where, error.what()), place);
    } catch (...) {
        Error(fmt::format("{}: unknown failure", where), place);
    }
}
