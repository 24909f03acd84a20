#pragma once

#include "engine/draw/ground/GroundLook.h"

/// A large picture of ground where nobody walks, overgrown with small ones. It lies on meshes.
class Thicket : public Asset {
public:
    /// The whole of it, for so many pixels in a unit.
    glm::vec2 SizeAt(float unit) const;
    /// Only these of its pixels: all of them would take megabytes, and few are ever seen. Of a mirrored one the picture
    /// shows them the right way round, and is to be laid on its mesh from right to left.
    std::shared_ptr<Picture> Paint(const Rect& part, float unit) const;
    bool IsMirrored() const { return mirrored; }

private:
    glm::vec2 size{28, 33};  // in units: across, and along the way
    bool mirrored = false;   // for a mesh that reads it from right to left
    Colour ground;
    std::vector<Strewn> growth;

public:
    FIELDS(Thicket, size, mirrored, ground, growth)
};
