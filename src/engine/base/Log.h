#pragma once

#include <functional>
#include <string>
#include <string_view>

enum class LogLevel { Info, Warning, Error };

/// The game's log. It goes to the terminal, or to a listener (tests, the debug panel).
class Log {
public:
    static void Info(std::string_view text) { Write(LogLevel::Info, text); }
    static void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
    static void Error(std::string_view text) { Write(LogLevel::Error, text); }
    /// Logs the exception being handled right now; `where` says whose work it ended.
    static void Caught(std::string_view where);

    using Listener = std::function<void(LogLevel, std::string_view)>;
    /// Sends all messages to this listener instead of the terminal; an empty one restores the terminal.
    static void SetListener(Listener);

private:
    static void Write(LogLevel, std::string_view text);
};
