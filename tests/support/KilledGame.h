#pragma once

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <functional>

using ReportSaved = std::function<void(int)>;

/// Runs a game in a process of its own, and kills it. `play` never returns; it calls its argument with the number of
/// each thing that it has saved. After so many `calls` and `microseconds` more the game is killed. Returns the last
/// number.
///
/// No other thread may run when this is called: the new process would find its locks held for ever, such as the
/// allocator's. What needs threads, like a server, is started by `startBeside`, once the new process is there.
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
