#pragma once

#include <string>

#include "engine/base/Signal.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Object.h"

/// Tells each time its object has walked another step: where the foot stands, left and right in turn, and how many
/// degrees it is turned.
class FootStepsGenerator : public Component {
public:
    Signal<glm::vec3, float> OnStep;

    void OnStart() override { lastEmit = Owner().Position(); }
    void OnFrame() override;

private:
    float delta = 1;   // from step to step
    float gap = 0.2f;  // of a foot from the line that the body walks on
    glm::vec3 lastEmit{0};
    float dir = 1;

public:
    FIELDS(FootStepsGenerator, delta, gap)
};

/// Leaves the prints of its steps on the ground.
class FootStepsRenderer : public Component {
public:
    void OnEnable() override;
    void OnDisable() override { steps.Dispose(); }

private:
    Ref<ParticleView> system;  // on an object of its own: it goes where the foot stands
    Ref<FootStepsGenerator> generator;
    Disposables steps;

public:
    FIELDS(FootStepsRenderer, system, generator)
};

/// Makes its steps heard, or only each second one.
class FootStepsSound : public Component {
public:
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override { steps.Dispose(); }

private:
    void HandleStep();

    int skip = 1, counter = 0;
    std::string baseName;  // as the sounds of the one who walks are called
    Disposables steps;

public:
    FIELDS(FootStepsSound, skip, baseName)
};
