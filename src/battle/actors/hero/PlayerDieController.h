#pragma once

#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Component.h"

/// A dead hero neither moves nor attacks, and has no bars over him.
class PlayerDieController : public Component {
public:
    void OnCreate() override;
    FIELDS(PlayerDieController)
};

/// Lets a revived hero move and attack again, shows his bars, and plays the effects.
class PlayerResurrectController : public Component {
public:
    void OnCreate() override;

private:
    std::vector<Ref<ParticleView>> effects;

public:
    FIELDS(PlayerResurrectController, effects)
};
