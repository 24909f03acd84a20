#pragma once

#include <memory>

#include "engine/world/Assets.h"

class ExternalServices;
class GameObjects;
class ResourceSettings;

/// What the game is packaged with and never changes while it runs.
class ConstantGameSettings : public Asset {
public:
    bool isDebug = false;
    std::string timeServer;  ///< "host:port"
    std::shared_ptr<GameObjects> gameObjects;
    std::shared_ptr<ExternalServices> es;
    std::shared_ptr<ResourceSettings> resourceSettings;

    FIELDS(ConstantGameSettings, timeServer)
};
