#pragma once

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"

/// Small pictures strewn over the ground. Where each lies depends on its place in the world alone.
struct Strewn {
    std::vector<std::shared_ptr<Icon>> icons;
    glm::vec2 width{1};  ///< of each, between these two
    glm::vec2 apart{1};  ///< across, and along the way
    float share = 1;     ///< of the places that get one
    float loose = 1;     ///< 0: in rank and file; 1: anywhere in its place
    /// From where to where across, to both sides: counted from the middle, or with `outside` from the edge of the
    /// floor. The same twice is one row.
    glm::vec2 across{0, 100};
    bool outside = false;
    float opacity = 1;  ///< below 1 it is part of the ground, and nobody takes it for a thing in his way

    struct One {
        const Icon* icon;
        glm::vec2 at;  ///< x and z
        float width, opacity;
    };
    /// Those between two values of z, on a floor that reaches `edge` to each side of x = 0. `salt` tells lists apart.
    std::vector<One> Between(float from, float to, float edge, unsigned salt) const;

    FIELDS(Strewn, icons, width, apart, share, loose, across, outside, opacity)
};

/// Draws them from far to near, each on its feet; `flatten` gives the pixel of a place.
void DrawStrewn(Batch&, std::vector<Strewn::One>, float unit, const std::function<glm::vec2(glm::vec2)>& flatten);

/// From 0 to 1, always the same for the same place.
float ChanceAt(int x, int z, unsigned what);

/// What a kind of ground looks like.
class GroundLook : public Asset {
public:
    enum class Tiles { Chequer, Combs };

    Colour floor;
    Colour pattern;  ///< what sets its tiles apart
    Tiles tiles = Tiles::Chequer;
    Colour far;  ///< the light fades into it towards the ends
    /// Beside the floor: at its edge, and farther out.
    Colour bank, beyond;
    Colour glow{0, 0, 0, 0};     ///< what the bank throws on the floor, light or shadow
    std::vector<Strewn> marks;   ///< they lie flat
    std::vector<Strewn> border;  ///< they stand

    FIELDS(GroundLook, floor, pattern, tiles, far, bank, beyond, glow, marks, border)
};
NAMES(GroundLook::Tiles, Chequer, Combs)
