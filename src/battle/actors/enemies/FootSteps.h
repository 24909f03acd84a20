#pragma once

#include <string>

#include "engine/base/Signal.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Object.h"

/// Raises OnStep for each step of its object, with the position of the foot, left and right in turn, and the direction
/// in degrees.
class FootStepsGenerator : public Component {
public:
    Signal<glm::vec3, float> OnStep;

    void OnStart() override { lastEmit = Owner().Position(); }
    void OnFrame() override;

private:
    float delta = 1;   // length of a step
    float gap = 0.2f;  // distance of each foot from the middle of the body
    glm::vec3 lastEmit{0};
    float dir = 1;

public:
    FIELDS(FootStepsGenerator, delta, gap)
};

/// Leaves a footprint on the ground at each step.
class FootStepsRenderer : public Component {
public:
    void OnEnable() override;
    void OnDisable() override { steps.Dispose(); }

private:
    Ref<ParticleView> system;  // on a separate object, which is moved to each footprint
    Ref<FootStepsGenerator> generator;
    Disposables steps;

public:
    FIELDS(FootStepsRenderer, system, generator)
};

/// Plays the sound of steps. After each sound, `skip` steps are silent.
class FootStepsSound : public Component {
public:
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override { steps.Dispose(); }

private:
    void HandleStep();

    int skip = 1, counter = 0;
    std::string baseName;  // name of the fighter, by which the sounds of its steps are found
    Disposables steps;

public:
    FIELDS(FootStepsSound, skip, baseName)
};
