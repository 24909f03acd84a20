#pragma once

#include "engine/draw/Colour.h"
#include "engine/draw/arena/ArenaDrawer.h"

/// Shows over which ground a beam is about to turn: a sector that begins in the direction in which this object looks.
/// The object belongs to whoever turns with the beam, so only the part still to come stays marked. `LineView`s on
/// objects below this one run along arcs of the sector, as far from its point as those objects are.
class SweptGround : public ArenaDrawer {
public:
    void OnEnable() override;
    void OnFrame() override;
    void Draw(Batch&, DrawLayer) override;

protected:
    /// Its far edge is drawn over the fighters.
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows, DrawLayer::Shots}; }

private:
    float Heading() const;
    float Left() const;
    glm::vec3 At(float left, float distance) const;

    float angle = 65;  // how far the beam turns to the right, in degrees
    float radius = 14;
    Colour colour;
    float end = 0;  // the direction in which the sector ends, in degrees
    float age = 0;

public:
    FIELDS(SweptGround, angle, radius, colour)
};
