#pragma once

#include <vector>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/world/Component.h"

/// Base class for components that are drawn in the arena while they are enabled.
class ArenaDrawer : public Component, public Drawer {
public:
    void OnEnable() override {
        for (auto layer : Layers()) Engine::Screen().Add(*this, layer);
    }
    void OnDisable() override { Engine::Screen().Remove(*this); }

protected:
    virtual std::vector<DrawLayer> Layers() const = 0;
};
