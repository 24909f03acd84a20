#pragma once

#include "engine/world/Object.h"

/// The menu's scene has two views of a world: a planet, and an older map with a node for each level. This component
/// shows the planet and hides the map.
class WorldsSelector : public Component {
public:
    void OnCreate() override {
        oldWorlds->SetActive(false);
        newWorlds->SetActive(true);
    }

private:
    Ref<Object> oldWorlds, newWorlds;

public:
    FIELDS(WorldsSelector, oldWorlds, newWorlds)
};
