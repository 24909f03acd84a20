#include "core/time/ClockTimeServer.h"

#include "engine/EngineLocal.h"
#include "engine/script/Script.h"

ClockTimeServer& ClockTimeServer::Instance() {
    return EngineLocal<ClockTimeServer>();
}

void ClockTimeServer::AddScriptCommand() {
    Script::Add("timeserver", [](Script&, const Script::Words& words) { Instance().isSilent = words.at(0) == "off"; });
}
