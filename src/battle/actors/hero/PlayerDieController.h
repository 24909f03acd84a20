#pragma once

#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Component.h"

/// A dead hero neither moves nor attacks, and has no bars over him.
class PlayerDieController : public Component {
public:
    void OnCreate() override;
    FIELDS(PlayerDieController)
};

/// One who is revived has it all back, and everybody sees it.
class PlayerResurrectController : public Component {
public:
    void OnCreate() override;

private:
    std::vector<Ref<ParticleView>> effects;

public:
    FIELDS(PlayerResurrectController, effects)
};
