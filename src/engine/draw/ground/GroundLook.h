#pragma once

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"

/// Small pictures strewn over the ground by chance, but always alike at the same place in the world.
struct Strewn {
    std::vector<std::shared_ptr<Icon>> icons;
    glm::vec2 width{1};  ///< the least and the greatest width of an icon, in units
    glm::vec2 apart{1};  ///< distance between neighbours: across, and along z
    float share = 1;     ///< the part of the places that get an icon
    float loose = 1;     ///< 0: in exact rows; 1: anywhere around its place
    /// The icons lie between these two distances from the middle, to both sides; with `outside`, distances count from
    /// the edge of the floor. The same distance twice makes a single line along z.
    glm::vec2 across{0, 100};
    bool outside = false;
    float opacity = 1;  ///< below 1 they blend into the ground, so that no player takes them for obstacles

    struct One {
        const Icon* icon;
        glm::vec2 at;  ///< x and z
        float width, opacity;
    };
    /// The icons between two values of z, on a floor that reaches `edge` to each side of x = 0. Lists with another
    /// `salt` are strewn differently.
    std::vector<One> Between(float from, float to, float edge, unsigned salt) const;

    FIELDS(Strewn, icons, width, apart, share, loose, across, outside, opacity)
};

/// Draws them from far to near, each standing at its place; `flatten` turns a place into a pixel.
void DrawStrewn(Batch&, std::vector<Strewn::One>, float unit, const std::function<glm::vec2(glm::vec2)>& flatten);

/// A pseudo-random number from 0 to 1, always the same for the same place and `what`.
float ChanceAt(int x, int z, unsigned what);

/// What a kind of ground looks like.
class GroundLook : public Asset {
public:
    enum class Tiles { Chequer, Combs };

    Colour floor;
    Colour pattern;  ///< mixed into the floor, to tell its tiles apart
    Tiles tiles = Tiles::Chequer;
    Colour far;  ///< the floor fades into this colour towards the ends of a section
    /// The banks beside the floor: at its edge, and farther out.
    Colour bank, beyond;
    Colour glow{0, 0, 0, 0};     ///< light or shadow that the banks throw on the floor
    std::vector<Strewn> marks;   ///< pictures that lie flat on the ground
    std::vector<Strewn> border;  ///< pictures that stand along the banks

    FIELDS(GroundLook, floor, pattern, tiles, far, bank, beyond, glow, marks, border)
};
NAMES(GroundLook::Tiles, Chequer, Combs)
