#pragma once

#include "core/GameServices.h"

/// Builds the modules for a scene that is entered without the start-up. The registry must be filled.
class SimpleSceneInitServices : public Component {
public:
    void OnStart() override { GameServices::Instance().Init(); }

    FIELDS(SimpleSceneInitServices)
};
