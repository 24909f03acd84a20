#pragma once

#include "engine/world/Assets.h"
#include "settings/schema/Property.h"

/// The addresses of the servers that the game talks to. If one is empty, there is no such server, and the game works
/// without it.
class ExternalServices : public Asset {
public:
    /// The address of a folder with balance settings and content bundles.
    std::string settings;
    std::string firebaseDB;                            ///< the address of the hosted database
    std::string leaderboard;                           ///< the address of the leaderboard's server
    std::string storePage, community;                  ///< web pages that the game opens in a browser
    std::vector<Property> gameSettingsConfigurations;  ///< names and addresses of the designers' spreadsheets

    /// Loads the addresses for development or those for players. A server that is given when the game is started takes
    /// precedence.
    static std::shared_ptr<ExternalServices> Load(bool isDev);

    FIELDS(ExternalServices, settings, firebaseDB, leaderboard, storePage, community, gameSettingsConfigurations)
};
