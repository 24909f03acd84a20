#pragma once

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/flow/Tween.h"

struct SectionData;

/// Dusk over what lies beyond the exit of the active section, or before its entrance: the eye stays where the fight is.
class SectionShade : public ArenaDrawer {
public:
    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;
    /// The wall of the exit stands before it, in the light.
    float Distance() const override { return ahead ? edge.value_or(0) : -1e6f; }

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Objects}; }

private:
    void MoveTo(const SectionData&);

    bool ahead = true;
    Colour colour;
    std::optional<float> edge;  // its z
    float strength = 1;
    Tween moving;

public:
    FIELDS(SectionShade, ahead, colour)
};
