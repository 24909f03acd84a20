#pragma once

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/flow/Tween.h"

struct SectionData;

/// Darkens what lies beyond the exit of the active section or, with `ahead` off, before its entrance, so that the eye
/// stays where the fight is.
class SectionShade : public ArenaDrawer {
public:
    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;
    /// Drawn behind the exit wall, which stays bright.
    float Distance() const override { return ahead ? edge.value_or(0) : -1e6f; }

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Objects}; }

private:
    void MoveTo(const SectionData&);

    bool ahead = true;
    Colour colour;
    std::optional<float> edge;  // z where the shade begins
    float strength = 1;
    Tween moving;

public:
    FIELDS(SectionShade, ahead, colour)
};
