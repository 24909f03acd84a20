#pragma once

#include <cstdint>
#include <string>
#include <vector>

/// Lets the user's desktop session start programs, at once or at a set time, also when the game has ended: as transient
/// units of systemd, which leave no file behind and end with the session. Without such a session nothing happens, and
/// the log says so.
class SessionTimers {
public:
    /// The program and its arguments. They reach it as they are; no shell reads them.
    using Command = std::vector<std::string>;
    struct Timer {
        std::int64_t time;  ///< in milliseconds, as Time::WallClock gives it
        Command command;
    };

    /// The systemd unit of each timer has this name and a number behind it.
    explicit SessionTimers(std::string name) : name(std::move(name)) {}

    void Start(const std::vector<Timer>&) const;
    /// Also ends the programs that these timers have started.
    void StopAll() const;
    static void StartNow(const Command&);

private:
    std::string name;
};
