#pragma once

#include <functional>
#include <source_location>
#include <string>
#include <string_view>

enum class LogLevel { Info, Warning, Error };

/// The game's log. Messages are printed to the terminal, or passed to the listener that a test has set.
class Log {
public:
    static void Info(std::string_view text) { Write(LogLevel::Info, text); }
    static void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
    /// `place` is where this is called; the testers' log shows it.
    static void Error(std::string_view text, std::source_location place = std::source_location::current());
    /// Logs the exception that is being handled. Call it in a `catch` block; `where` names what has failed.
    static void Caught(std::string_view where, std::source_location place = std::source_location::current());

    using Listener = std::function<void(LogLevel, std::string_view)>;
    /// Passes all messages to this listener instead of the terminal. An empty listener restores the terminal.
    static void SetListener(Listener);

private:
    static void Write(LogLevel, std::string_view text, std::string_view stackTrace = {});
};
