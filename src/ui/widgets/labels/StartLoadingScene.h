#pragma once

#include "engine/Engine.h"
#include "engine/world/Component.h"
#include "engine/world/Scenes.h"

/// Opens the loading screen when a button calls it. No scene of the game uses it.
class StartLoadingScene : public Component {
public:
    void Execute() { Engine::Scenes().LoadNow("Loading"); }

    FIELDS(StartLoadingScene)
    CALLS(Execute)
};
