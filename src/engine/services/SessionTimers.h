#pragma once

#include <cstdint>
#include <string>
#include <vector>

/// Starts programs through the user's desktop session, at once or at a given time, even if the game has ended by then.
/// The timers are transient systemd units: they leave no files, and disappear when the player logs out. Without
/// systemd, nothing happens except for a message in the log.
class SessionTimers {
public:
    /// A program and its arguments. They are passed on unchanged, since no shell is involved.
    using Command = std::vector<std::string>;
    struct Timer {
        std::int64_t time;  ///< when to start the program, in milliseconds like Time::WallClock()
        Command command;
    };

    /// The systemd units of the timers are called `name` and a number.
    explicit SessionTimers(std::string name) : name(std::move(name)) {}

    void Start(const std::vector<Timer>&) const;
    /// Stops all timers, and the programs that they have started.
    void StopAll() const;
    static void StartNow(const Command&);

private:
    std::string name;
};
