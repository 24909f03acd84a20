#pragma once

#include "engine/world/Component.h"

/// The menu between the battles. Its coming is when the game saves, and much else.
class MainSceneController : public Component {
public:
    void OnStart() override;
    FIELDS(MainSceneController)
};
