#pragma once

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"

/// Small pictures scattered over the ground. The random choice depends only on the position in the world, so parts of
/// the ground that are painted separately fit together.
struct Strewn {
    std::vector<std::shared_ptr<Icon>> icons;
    glm::vec2 width{1};  ///< the smallest and the largest width of an icon, in units
    glm::vec2 apart{1};  ///< distance between neighbours along x and along z
    float share = 1;     ///< part of the positions that get an icon, 0 to 1
    float loose = 1;     ///< random offset from the position: 0 gives exact rows, 1 leaves no visible rows
    /// The icons are placed at distances between these two from the middle of the floor, on its left and right. With
    /// `outside`, the distances are measured from the edge of the floor. Two equal numbers give a single row along z.
    glm::vec2 across{0, 100};
    bool outside = false;
    float opacity = 1;  ///< below 1, the icons blend into the ground, so that players don't take them for obstacles

    struct One {
        const Icon* icon;
        glm::vec2 at;  ///< position on the ground: x and z
        float width, opacity;
    };
    /// Returns the icons between two values of z. The floor ends at `edge` on each side of x = 0. Another `salt` gives
    /// another random distribution.
    std::vector<One> Between(float from, float to, float edge, unsigned salt) const;

    FIELDS(Strewn, icons, width, apart, share, loose, across, outside, opacity)
};

/// Draws the icons, the farthest first. `flatten` converts a position on the ground to pixels.
void DrawStrewn(Batch&, std::vector<Strewn::One>, float unit, const std::function<glm::vec2(glm::vec2)>& flatten);

/// Returns a pseudo-random number from 0 to 1. It only depends on the position and on `what` it is used for.
float ChanceAt(int x, int z, unsigned what);

/// The colours and pictures of one kind of ground.
class GroundLook : public Asset {
public:
    enum class Tiles { Chequer, Combs };

    Colour floor;
    Colour pattern;  ///< mixed into the colour of every second tile, or used for the joints between six-sided tiles
    Tiles tiles = Tiles::Chequer;
    Colour far;  ///< the floor changes to this colour towards the edges of a section
    /// The colours of the banks beside the floor: next to the floor, and further away from it.
    Colour bank, beyond;
    Colour glow{0, 0, 0, 0};     ///< light or shadow that falls from the banks onto the floor
    std::vector<Strewn> marks;   ///< pictures that lie flat on the ground
    std::vector<Strewn> border;  ///< pictures that stand along the banks

    FIELDS(GroundLook, floor, pattern, tiles, far, bank, beyond, glow, marks, border)
};
NAMES(GroundLook::Tiles, Chequer, Combs)
