#pragma once

#include <functional>

#include "engine/draw/Batch.h"
#include "engine/draw/Cache.h"
#include "engine/draw/Picture.h"

/// Pictures of what the interface shows again and again, in the sizes in which it was last seen. Showing one costs a
/// tenth of drawing its shapes, and it fades as a whole.
template <class Key>
class Painted {
public:
    /// `paint` draws into a picture as large as the box is on the screen, `unit` pixels for each of its units.
    using Paint = std::function<void(Batch&, const Rect&, float unit)>;

    /// `ground`: the colour of what lies at its edge.
    void Draw(Batch& batch, const Key& key, const Rect& box, Colour ground, Colour tint, const Paint& paint) {
        float unit = batch.detail;
        glm::ivec2 pixels = glm::round(box.size * unit);
        if (pixels.x < 1 || pixels.y < 1) return;
        std::tuple known{key, pixels.x, pixels.y};
        auto* picture = pictures.Find(known);
        if (!picture) {
            auto painted = Picture::Paint(pixels, Fade(ground, 0), [&](Batch& inner) {
                paint(inner, {{0, 0}, glm::vec2(pixels)}, unit);
            });
            picture = &pictures.Add(known, painted, painted->Bytes());
        }
        glm::vec2 size = glm::vec2(pixels) / unit;
        batch.Image(*picture, {box.Centre() - size * 0.5f, size}, tint);
    }
    void Clear() { pictures.Clear(); }

private:
    Cache<std::tuple<Key, int, int>, std::shared_ptr<Picture>> pictures{16 << 20};  // bytes
};
