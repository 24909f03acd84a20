#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/graphics/Image.h"

/// Flashes the Image of its object when the hero is hit, except on slow devices.
class PostProcessingEffect : public Component {
public:
    void OnCreate() override;

private:
    void Flash();

    float minWeight = 0, maxWeight = 0.1f, duration = 0.1f;
    Ref<Image> img;
    Sequence flashing;

public:
    FIELDS(PostProcessingEffect, minWeight, maxWeight, duration)
};
