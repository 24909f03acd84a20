#pragma once

#include "engine/world/Object.h"

/// The menu holds two ways to show a world: the planet, which it uses, and a map with a node for each level.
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
