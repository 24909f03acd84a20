#pragma once

#include "engine/world/Assets.h"
#include "settings/schema/Property.h"

/// Where the servers are that the game talks to. An empty address: there is none, and the game does without.
class ExternalServices : public Asset {
public:
    std::string settings;                              ///< the folder of balance settings and content bundles
    std::string firebaseDB;                            ///< the hosted database
    std::string leaderboard;                           ///< the game's own backend
    std::string storePage, community;                  ///< pages that the game opens in a browser
    std::vector<Property> gameSettingsConfigurations;  ///< spreadsheets, by name

    /// The development copy or the one for players; with the server that the game was started with, if any.
    static std::shared_ptr<ExternalServices> Load(bool isDev);

    FIELDS(ExternalServices, settings, firebaseDB, leaderboard, storePage, community, gameSettingsConfigurations)
};
