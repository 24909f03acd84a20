#include "engine/services/SessionTimers.h"

#include <fcntl.h>
#include <fmt/chrono.h>
#include <spawn.h>
#include <sys/wait.h>

#include <chrono>
#include <cstring>
#include <thread>

#include "engine/base/Log.h"

using Command = SessionTimers::Command;

/// Starts a program without showing its output. Returns its process id, or 0 if that fails.
static pid_t Spawn(const Command& command) {
    std::vector<char*> arguments;
    for (auto& argument : command) arguments.push_back(const_cast<char*>(argument.c_str()));
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t quietly;
    posix_spawn_file_actions_init(&quietly);
    for (int stream : {0, 1, 2}) posix_spawn_file_actions_addopen(&quietly, stream, "/dev/null", O_RDWR, 0);
    pid_t process = 0;
    int problem = posix_spawnp(&process, arguments[0], &quietly, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&quietly);
    if (problem != 0) Log::Info(fmt::format("{}: {}", command[0], std::strerror(problem)));
    return problem == 0 ? process : 0;
}

/// Runs programs at the same time. Returns whether all have succeeded within two seconds; it doesn't wait longer, since
/// systemd may not answer.
static bool RunAll(const std::vector<Command>& commands) {
    std::vector<pid_t> running;
    for (auto& command : commands) running.push_back(Spawn(command));
    bool isDone = true;
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(2);
    for (pid_t process : running) {
        int status = -1;
        while (process != 0 && waitpid(process, &status, WNOHANG) == 0 && std::chrono::steady_clock::now() < end)
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        isDone &= status == 0;
    }
    return isDone;
}

/// Passes on the environment variables by which a program finds the player's desktop and folders, since the session may
/// not have them.
static void AddEnvironment(Command& run) {
    for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "XAUTHORITY", "DBUS_SESSION_BUS_ADDRESS", "XDG_DATA_HOME",
                             "XDG_CURRENT_DESKTOP", "LANG", "LANGUAGE", "LC_ALL", "SDL_VIDEODRIVER"})
        if (const char* value = std::getenv(name)) run.push_back(fmt::format("--setenv={}={}", name, value));
}

/// Writes each dollar sign twice, since systemd would replace `$NAME` by the value of a variable.
static std::string WithoutVariables(const std::string& argument) {
    std::string escaped;
    for (char letter : argument) escaped += letter == '$' ? "$$" : std::string(1, letter);
    return escaped;
}

static Command InSession(Command options, const Command& command) {
    Command run{"systemd-run", "--user", "--quiet", "--collect", "--same-dir"};
    run.insert(run.end(), options.begin(), options.end());
    AddEnvironment(run);
    run.insert(run.end(), {"--", command[0]});
    for (std::size_t i = 1; i < command.size(); ++i) run.push_back(WithoutVariables(command[i]));
    return run;
}

void SessionTimers::Start(const std::vector<Timer>& timers) const {
    std::vector<Command> runs;
    for (auto& timer : timers) {
        auto time = fmt::gmtime(std::time_t(timer.time / 1000));
        runs.push_back(InSession({fmt::format("--unit={}-{}", name, runs.size()), "--description=" + name,
                                  fmt::format("--on-calendar={:%Y-%m-%d %H:%M:%S} UTC", time)},
                                 timer.command));
    }
    if (!RunAll(runs)) Log::Info("The desktop's session takes no timers: reminders come only while the game runs");
}

void SessionTimers::StopAll() const {
    if (!RunAll({{"systemctl", "--user", "stop", name + "-*.timer", name + "-*.service"}}))
        Log::Info("The desktop's session has no timers to stop");
}

void SessionTimers::StartNow(const Command& command) {
    if (!RunAll({InSession({}, command)})) Log::Warning("The desktop's session didn't start " + command[0]);
}
