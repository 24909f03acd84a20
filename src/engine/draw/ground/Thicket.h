#pragma once

#include "engine/draw/ground/GroundLook.h"

/// A large picture of ground where nobody walks, overgrown with small ones. It lies on meshes.
class Thicket : public Asset {
public:
    /// For so many pixels in a unit.
    std::shared_ptr<Picture> At(float unit) const;

private:
    std::shared_ptr<Picture> Paint(float unit) const;

    glm::vec2 size{28, 33};  // in units: across, and along the way
    bool mirrored = false;   // for a mesh that reads it from right to left
    Colour ground;
    std::vector<Strewn> growth;

public:
    FIELDS(Thicket, size, mirrored, ground, growth)
};
