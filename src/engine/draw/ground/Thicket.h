#pragma once

#include "engine/draw/ground/GroundLook.h"

/// The material of a MeshView: ground where nobody walks, overgrown with small pictures.
class Thicket : public Asset {
public:
    /// Its whole size in pixels, with `unit` pixels in a unit.
    glm::vec2 SizeAt(float unit) const;
    /// Paints only a part of its pixels: all of them would take megabytes, and few are ever seen. If the thicket is
    /// mirrored, lay the picture on its mesh from right to left.
    std::shared_ptr<Picture> Paint(const Rect& part, float unit) const;
    bool IsMirrored() const { return mirrored; }

private:
    glm::vec2 size{28, 33};  // in units: across, and along z
    bool mirrored = false;   // for a mesh on which the picture runs from right to left
    Colour ground;
    std::vector<Strewn> growth;

public:
    FIELDS(Thicket, size, mirrored, ground, growth)
};
