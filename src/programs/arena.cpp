#include <csignal>
#include <cstdio>

#include "app/Game.h"
#include "app/Reminders.h"

static int Play(int argc, char** argv) {
    std::vector<std::string> rest;
    auto options = ReadStartOptions(argc, argv, rest);
    if (!rest.empty()) {
        std::printf("Usage: play [options]\n%s", startOptionsHelp);
        return rest[0] == "--help" ? 0 : 1;
    }
    if (!options.reminder.empty()) {
        Reminders::Show(options);
        return 0;
    }
    options.engine.window = true;
    options.engine.settle = false;
    // Its terminal was closed: the game saves and ends, unless it was started with nohup.
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    Game game(options);
    game.Play();
    game.Close();
    return 0;
}

int main(int argc, char** argv) {
    try {
        return Play(argc, argv);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
