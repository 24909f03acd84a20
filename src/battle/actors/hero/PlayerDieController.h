#pragma once

#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Component.h"

/// When the hero dies, stops his movement and attacks, and hides his bars.
class PlayerDieController : public Component {
public:
    void OnCreate() override;
    FIELDS(PlayerDieController)
};

/// When the hero is revived, lets him move and attack again, shows his bars, and plays `effects`.
class PlayerResurrectController : public Component {
public:
    void OnCreate() override;

private:
    std::vector<Ref<ParticleView>> effects;

public:
    FIELDS(PlayerResurrectController, effects)
};
