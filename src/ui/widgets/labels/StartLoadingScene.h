#pragma once

#include "engine/Engine.h"
#include "engine/world/Component.h"
#include "engine/world/Scenes.h"

/// For a button that loads the loading screen. No scene of the game uses it.
class StartLoadingScene : public Component {
public:
    void Execute() { Engine::Scenes().LoadNow("Loading"); }

    FIELDS(StartLoadingScene)
    CALLS(Execute)
};
