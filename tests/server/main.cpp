#include <fmt/format.h>
#include <unistd.h>

#include "support/DevelopmentServer.h"

/// `server FOLDER` serves the folder to games on this device until it is stopped. Prints the options
/// with which a game connects to it.
int main(int count, char** arguments) {
    if (count != 2) {
        fmt::print(stderr, "usage: server FOLDER\n");
        return 2;
    }
    DevelopmentServer development(arguments[1]);
    development.server.KeepNoRequests();
    fmt::print("--server {} --time {}\n", development.server.Address(), development.time.address);
    std::fflush(stdout);
    pause();
}
