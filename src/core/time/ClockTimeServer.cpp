/*
 * Keeps the one instance in an EngineLocal, which resets `isSilent` at a restart.
 */
#include "core/time/ClockTimeServer.h"

#include "engine/EngineLocal.h"

ClockTimeServer& ClockTimeServer::Instance() {
    return EngineLocal<ClockTimeServer>();
}
