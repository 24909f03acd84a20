#pragma once

#include "engine/world/Object.h"

/// The menu's scene has two views of a world: the planet, which is used, and a map with a node for each level.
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
