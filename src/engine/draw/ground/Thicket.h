#pragma once

#include "engine/draw/ground/GroundLook.h"

/// The material of a MeshView: ground outside of the arena, covered with small pictures of plants.
class Thicket : public Asset {
public:
    /// Returns the size of the whole thicket in pixels, for `unit` pixels in a unit.
    glm::vec2 SizeAt(float unit) const;
    /// Paints only a part of the thicket, since all of it would take megabytes and little of it is ever visible. If the
    /// thicket is mirrored, the picture must be put on its mesh from right to left.
    std::shared_ptr<Picture> Paint(const Rect& part, float unit) const;
    bool IsMirrored() const { return mirrored; }

private:
    static constexpr glm::vec2 size{28, 33};  // in units, along x and along z
    bool mirrored = false;                    // for a mesh that shows its picture from right to left
    Colour ground;
    std::vector<Strewn> growth;

public:
    FIELDS(Thicket, mirrored, ground, growth)
};
