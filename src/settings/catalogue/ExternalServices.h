#pragma once

#include "engine/world/Assets.h"
#include "settings/schema/Property.h"

/// The addresses of the servers that the game talks to. An empty one: there is no such server, and the game works
/// without it.
class ExternalServices : public Asset {
public:
    std::string settings;                              ///< folder of balance settings and content bundles
    std::string firebaseDB;                            ///< the hosted database
    std::string leaderboard;                           ///< the game's own backend
    std::string storePage, community;                  ///< pages that the game opens in a browser
    std::vector<Property> gameSettingsConfigurations;  ///< names and addresses of spreadsheets

    /// The addresses for development or for players. A server that the game was started with replaces them.
    static std::shared_ptr<ExternalServices> Load(bool isDev);

    FIELDS(ExternalServices, settings, firebaseDB, leaderboard, storePage, community, gameSettingsConfigurations)
};
