/*
 * Kills a game that saves without pause, then loads its folder and checks that no coin reported as
 * saved is lost. Each round has a folder of its own and random arguments for RunAndKill. The first
 * failure is returned as text, and an empty text means that all rounds passed.
 */
#include "state/KillWhileSaving.h"

#include <fmt/format.h>

#include <random>

#include "engine/Engine.h"
#include "state/FarPlayer.h"
#include "state/saving/PlayerStateFile.h"
#include "support/Folder.h"
#include "support/KilledGame.h"

/// Adds one coin and saves it, for ever. After each, calls `tell` with the number of coins that were saved.
static void SaveForEver(const Folder& folder, const ReportSaved& tell) {
    Engine engine({.data = folder.path});
    PlayerState state = FarPlayer();
    while (true) {
        ++state.resources->coins;
        if (SavePlayerState(state)) tell(state.resources->coins);
    }
}

std::string KillWhileSaving(int times) {
    std::mt19937 random(std::random_device{}());
    for (int i = 1; i <= times; ++i) {
        Folder folder;
        int safe =
            RunAndKill([&](auto& tell) { SaveForEver(folder, tell); }, 1 + int(random() % 5), int(random() % 3000));
        Engine engine({.data = folder.path});
        try {
            int found = LoadPlayerState().resources->coins;
            // A round without any reported save proves nothing, so it fails too. Finding more
            // coins than reported is fine, because the kill may fall between a save and its
            // report.
            if (safe < 1 || found < safe) return fmt::format("kill {}: coin {} was safe, {} is there", i, safe, found);
        } catch (const std::exception& error) {
            return fmt::format("kill {}: {}", i, error.what());
        }
    }
    return {};
}
