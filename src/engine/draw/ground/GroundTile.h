#pragma once

#include "engine/Engine.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"

/// A part of the ground with a picture of its own. When many tiles come into sight at once, as in a new section, they
/// are painted over several frames. Until its turn, a tile shows the picture for another zoom, or nothing.
class GroundTile {
public:
    /// Paints the tile for `wanted` pixels in a unit, when this frame has time left for it. Call it also for a tile
    /// that will soon be seen.
    template <class Paint>
    void Prepare(float wanted, bool isSeen, Paint&& paint) {
        if (picture && detail == wanted) return;
        const int pictures = 2;  // a tile takes as long to paint as so many other pictures
        auto& screen = Engine::Screen();
        if (!(isSeen ? screen.MayPaint(pictures) : screen.MayPaintAhead(pictures))) return;
        picture = paint();
        detail = wanted;
    }
    /// Whether the tile is seen, or soon will be: the camera only moves along z.
    static bool IsNear(const ArenaView& view, const Rect& pixels) {
        const glm::vec2 ahead(0, 4 * view.PixelsPerUnit());
        return view.Sees({pixels.at - ahead, pixels.size + 2.f * ahead});
    }
    const std::shared_ptr<Picture>& Shown() const { return picture; }
    /// How many pixels in a unit it was painted for.
    float Detail() const { return detail; }

private:
    std::shared_ptr<Picture> picture;
    float detail = 0;
};
