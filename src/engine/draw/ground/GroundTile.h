#pragma once

#include "engine/Engine.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"

/// A part of the ground with its own picture. If many tiles become visible at once, as in a new section, they are
/// painted over several frames. Until then, a tile shows its old picture for another zoom, or nothing.
class GroundTile {
public:
    /// Paints the tile with `wanted` pixels for each unit, if it has no such picture yet and this frame has time left.
    /// Call this for tiles that will soon be visible, too.
    template <class Paint>
    void Prepare(float wanted, bool isSeen, Paint&& paint) {
        if (picture && detail == wanted) return;
        const int pictures = 2;  // painting a tile takes as long as painting two other pictures
        auto& screen = Engine::Screen();
        if (!(isSeen ? screen.MayPaint(pictures) : screen.MayPaintAhead(pictures))) return;
        picture = paint();
        detail = wanted;
    }
    /// Whether the tile is on the screen, or so close above or below that it soon will be: the camera only moves along
    /// z.
    static bool IsNear(const ArenaView& view, const Rect& pixels) {
        const glm::vec2 ahead(0, 4 * view.PixelsPerUnit());
        return view.Sees({pixels.at - ahead, pixels.size + 2.f * ahead});
    }
    const std::shared_ptr<Picture>& Shown() const { return picture; }
    /// How many pixels a unit has in the tile's picture.
    float Detail() const { return detail; }

private:
    std::shared_ptr<Picture> picture;
    float detail = 0;
};
