#pragma once

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/flow/Tween.h"

struct SectionData;

/// Darkens the map beyond the exit of the active section or, with `ahead` false, before its entrance, to keep the
/// player's attention on the fight.
class SectionShade : public ArenaDrawer {
public:
    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;
    /// With `ahead`, the shade is drawn behind the exit wall, which stays bright; otherwise, over everything in its
    /// layer.
    float Distance() const override { return ahead ? edge.value_or(0) : -1e6f; }

protected:
    /// Behind the hero, it also covers what hangs over the sections that he has left.
    std::vector<DrawLayer> Layers() const override { return {ahead ? DrawLayer::Objects : DrawLayer::Effects}; }

private:
    void MoveTo(const SectionData&);

    bool ahead = true;
    Colour colour;
    std::optional<float> edge;  // z coordinate where the shade begins
    float strength = 1;
    Tween moving;

public:
    FIELDS(SectionShade, ahead, colour)
};
