#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/data/Forms.h"
#include "engine/draw/Batch.h"

class Icon;

/// How a panel looks, from the outside in: an ink line, a darker foot, an inner border, and a face with a gradient and
/// a picture. Lengths are in canvas units.
struct PanelLook {
    glm::vec4 radii{0};  ///< clockwise from the upper left corner
    float outline = 0, foot = 0, border = 0;
    Colour start{}, end{}, footColour{}, ink{}, borderColour{};
    /// Where the gradient starts and ends, from 0 to 1 across and up.
    glm::vec2 from{0.5f, 1}, to{0.5f, 0};
    bool radial = false;  ///< in rings around `from`, instead of straight
    float gloss = 0;      ///< opacity of the streak of light along its top
    const Icon* picture = nullptr;
    float pictureRatio = 0;  ///< width by height; it covers the face. 0: the picture's own
    float share = 1;         ///< the part of the face that is filled, from the left; the rest is `empty`
    Colour empty{0, 0, 0, 0};
    float smoothing = 1;  ///< pixels over which an edge fades

    /// Draws a panel whose look and size don't change. For others there is PanelDrawer.
    void Draw(Batch&, const Rect& box, float opacity) const;

    FIELDS(PanelLook, radii, outline, foot, border, start, end, footColour, ink, borderColour, from, to, radial, gloss,
           empty)

    using Key = std::array<float, 33>;
    Key KeyIn(glm::ivec2 pixels, float unit) const;
};

/// Tells whether something looks different from frame to frame.
template <class State>
class Steadiness {
public:
    /// To be asked once in each frame in which it is drawn.
    bool Moves(const State& now, std::int64_t frame) {
        bool moves = frame == lastFrame + 1 && now != last;
        last = now;
        lastFrame = frame;
        return moves;
    }

private:
    State last{};
    std::int64_t lastFrame = -2;
};

/// Draws the panel of one graphic. When it doesn't change, that is a cached picture. While its size or colours change,
/// only its corners are painted and the rest is stretched, so that no cached picture has to make room.
class PanelDrawer {
public:
    void Draw(Batch&, const PanelLook&, const Rect& box, float opacity);

private:
    Steadiness<PanelLook::Key> steadiness;
};
