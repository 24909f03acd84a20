#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/data/Forms.h"
#include "engine/draw/Batch.h"

class Icon;

/// The look of a panel. From the outside to the inside, it has an outline, a darker foot at the bottom, a border, and a
/// face with a gradient and a picture. Lengths are in canvas units.
struct PanelLook {
    glm::vec4 radii{0};  ///< radii of the corners, clockwise from the upper left one
    float outline = 0, foot = 0, border = 0;
    Colour start{}, end{}, footColour{}, ink{}, borderColour{};
    /// The positions where the gradient starts and ends, from 0 to 1 to the right and up.
    glm::vec2 from{0.5f, 1}, to{0.5f, 0};
    bool radial = false;  ///< the gradient is circular, around `from`
    float gloss = 0;      ///< opacity of a light streak along the top
    const Icon* picture = nullptr;
    float pictureRatio = 0;  ///< width of the picture divided by its height; 0: as in the icon's file
    float share = 1;         ///< part of the face that is filled, from the left; the rest has the colour `empty`
    Colour empty{0, 0, 0, 0};
    float smoothing = 1;  ///< width in pixels over which edges are smoothed

    /// Draws a panel whose look and size don't change. For panels that do, use PanelDrawer.
    void Draw(Batch&, const Rect& box, float opacity) const;

    FIELDS(PanelLook, outline, border, start, end, ink, borderColour, from, to, gloss, empty)

    using Key = std::array<float, 33>;
    Key KeyIn(glm::ivec2 pixels, float unit) const;
};

/// Detects whether a value changes from frame to frame.
template <class State>
class ChangeDetector {
public:
    /// Call this once in each frame in which the value is used.
    bool HasChanged(const State& now, std::int64_t frame) {
        bool moves = frame == lastFrame + 1 && now != last;
        last = now;
        lastFrame = frame;
        return moves;
    }

private:
    State last{};
    std::int64_t lastFrame = -2;
};

/// Draws the panel of a graphic. Normally, this uses a cached picture. While the size or colours change, a small
/// picture is painted in each frame and its middle is stretched. It isn't cached, since it would displace others.
class PanelDrawer {
public:
    void Draw(Batch&, const PanelLook&, const Rect& box, float opacity);

private:
    ChangeDetector<PanelLook::Key> changes;
};
