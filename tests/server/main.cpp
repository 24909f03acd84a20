#include <fmt/format.h>
#include <unistd.h>

#include "support/DevelopmentServer.h"

/// `server FOLDER`: serves the folder to games on this device until it is stopped.
int main(int count, char** arguments) {
    if (count != 2) {
        fmt::print(stderr, "usage: server FOLDER\n");
        return 2;
    }
    DevelopmentServer development(arguments[1]);
    fmt::print("{}\n", development.server.Address());
    std::fflush(stdout);
    pause();
}
