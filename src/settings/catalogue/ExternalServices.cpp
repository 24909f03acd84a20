#include "settings/catalogue/ExternalServices.h"

#include "core/StartOptions.h"

std::shared_ptr<ExternalServices> ExternalServices::Load(bool isDev) {
    auto services =
        LoadAsset<ExternalServices>(std::string("------- ExternalServices ------- ") + (isDev ? "DEV" : "PROD"));
    auto& server = StartOptions::Current().server;
    if (server.empty()) return services;
    auto chosen = std::make_shared<ExternalServices>(*services);
    chosen->settings = chosen->firebaseDB = chosen->leaderboard = server;
    return chosen;
}
