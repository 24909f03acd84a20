#pragma once

#include "core/GameServices.h"

/// Builds the modules for a scene that was opened without the start of the game. The services of `Runtime` must exist.
/// No scene of the game uses it.
class SimpleSceneInitServices : public Component {
public:
    void OnStart() override { GameServices::Instance().Init(); }

    FIELDS(SimpleSceneInitServices)
};
