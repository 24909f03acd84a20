#pragma once

#include "engine/Engine.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"

/// A part of the ground with a picture of its own. What comes into sight at once, as in a new room, is painted over
/// several frames. Until its turn a tile shows what it was painted for another zoom, or nothing.
class GroundTile {
public:
    /// Call this also for a tile that is about to be seen: it is painted when a frame has time left.
    template <class Paint>
    void Prepare(float wanted, bool isSeen, Paint&& paint) {
        if (picture && detail == wanted) return;
        const int pictures = 2;  // what else takes as long
        auto& screen = Engine::Screen();
        if (!(isSeen ? screen.MayPaint(pictures) : screen.MayPaintAhead(pictures))) return;
        picture = paint();
        detail = wanted;
    }
    /// It is seen, or soon will be: the view only moves up and down the way.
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
