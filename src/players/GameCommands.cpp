/*
 * Registers `timeserver`, for which each word other than "off" means on, and has the other
 * commands registered.
 */
#include "players/GameCommands.h"

#include "core/time/ClockTimeServer.h"
#include "engine/script/Script.h"

void AddGameCommands() {
    Script::Add("timeserver", [](Script&, const Script::Words& words) {
        ClockTimeServer::Instance().isSilent = words.at(0) == "off";
    });
    AddFightCommands();
    AddFollowCommand();
    AddMonkeyCommand();
}
