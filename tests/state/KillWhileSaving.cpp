#include "state/KillWhileSaving.h"

#include <fmt/format.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <random>

#include "engine/Engine.h"
#include "state/FarPlayer.h"
#include "state/saving/PlayerStateFile.h"
#include "support/Folder.h"

/// A game that never stops saving, and tells each coin that is safe.
[[noreturn]] static void SaveForEver(const Folder& folder, int report) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    Engine engine({.data = folder.path});
    PlayerState state = FarPlayer();
    while (true) {
        ++state.resources->coins;
        if (SavePlayerState(state) && write(report, &state.resources->coins, sizeof(int)) < 0) _exit(1);
    }
}

/// Returns the last coin that was told to be safe.
static int RunAndKill(const Folder& folder, int saves, int microseconds) {
    int reports[2], safe = 0;
    if (pipe(reports) != 0) return -1;
    pid_t game = fork();
    if (game == 0) SaveForEver(folder, reports[1]);
    close(reports[1]);
    while (saves-- > 0 && read(reports[0], &safe, sizeof safe) > 0) continue;
    usleep(microseconds);
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    while (read(reports[0], &safe, sizeof safe) > 0) continue;
    close(reports[0]);
    return safe;
}

std::string KillWhileSaving(int times) {
    std::mt19937 random(std::random_device{}());
    for (int i = 1; i <= times; ++i) {
        Folder folder;
        int safe = RunAndKill(folder, 1 + int(random() % 5), int(random() % 3000));
        Engine engine({.data = folder.path});
        try {
            int found = LoadPlayerState().resources->coins;
            if (safe < 1 || found < safe) return fmt::format("kill {}: coin {} was safe, {} is there", i, safe, found);
        } catch (const std::exception& error) {
            return fmt::format("kill {}: {}", i, error.what());
        }
    }
    return {};
}
