/*
 * Picks the set of server addresses by build kind, unless a server was given at the start.
 */
#include "settings/catalogue/ExternalServices.h"

#include "core/StartOptions.h"
#include "engine/Engine.h"

std::shared_ptr<ExternalServices> ExternalServices::Load(bool isDev) {
    auto name = std::string("------- ExternalServices ------- ") + (isDev ? "DEV" : "PROD");
    auto& server = StartOptions::Current().server;
    if (server.empty()) return LoadAsset<ExternalServices>(name);
    auto services = Engine::Assets().Find<ExternalServices>(name);
    // Works on a copy, so the loaded asset keeps its own addresses; without an asset, the other
    // fields stay at their defaults.
    auto chosen = std::make_shared<ExternalServices>(services ? *services : ExternalServices());
    chosen->settings = chosen->firebaseDB = chosen->leaderboard = server;
    return chosen;
}
