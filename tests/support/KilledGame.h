#pragma once

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <functional>

using ReportSaved = std::function<void(int)>;

/// Runs a game in a process of its own, and kills it. `play` must never return. Each time it has saved something,
/// it calls its argument with a number. The game is killed `microseconds` after the call number `calls`. Returns
/// the number from the last call.
///
/// No other thread may be running when this function is called. Otherwise, the locks that it holds would stay
/// locked in the new process for ever. So a server, which needs threads, must be started by `startBeside`, which is
/// called when the new process exists.
inline int RunAndKill(
    const std::function<void(const ReportSaved&)>& play, int calls, int microseconds,
    const std::function<void()>& startBeside = [] {}) {
    int reports[2], safe = 0;
    if (pipe(reports) != 0) return -1;
    pid_t game = fork();
    if (game < 0) return -1;
    if (game == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        try {
            play([&](int number) {
                if (write(reports[1], &number, sizeof number) < 0) _exit(1);
            });
        } catch (...) {  // the caller can see from the returned number that this has failed
        }
        _exit(1);
    }
    close(reports[1]);
    startBeside();
    while (calls-- > 0 && read(reports[0], &safe, sizeof safe) > 0) continue;
    usleep(microseconds);
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    while (read(reports[0], &safe, sizeof safe) > 0) continue;
    close(reports[0]);
    return safe;
}
