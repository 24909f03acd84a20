#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "engine/draw/Cache.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Rect.h"

/// A picture of an object of the arena, and its area relative to the object's position.
struct Sprite {
    std::shared_ptr<Picture> picture;
    Rect around;  ///< in pixels; the object's position is 0, 0

    /// Draws the picture with the object's position at the pixel `at`. `stretch` scales it around this point. The
    /// colours are multiplied by `light`.
    void Draw(Batch&, glm::vec2 at, glm::vec2 stretch = {1, 1}, float opacity = 1, Colour light = {}) const;
};

/// Caches the pictures of objects of which there are many: fighters in each pose and direction, shadows, shots, sparks.
class Sprites {
public:
    using Key = std::array<std::uint64_t, 4>;
    /// The first number of a key, so that different painters never use the same key. Models and icons use their address
    /// instead.
    enum Kind : std::uint64_t { ModelShadow = 1, BoxShadow, Box, Particle };
    using Kept = std::shared_ptr<const Sprite>;

    Sprites();
    /// Returns nullptr if there is no such sprite, or if it was removed.
    Kept Find(const Key& key) {
        auto* found = kept.Find(key);
        return found ? *found : nullptr;
    }
    Kept Add(const Key&, Sprite);
    /// Returns the sprite with this key. If there is none, calls `make` to create it.
    template <class Make>
    Kept Get(const Key& key, Make&& make) {
        auto found = Find(key);
        return found ? found : Add(key, make());
    }

    /// Call this after each frame: see `Cache`.
    void Settle();
    /// Call this for each new scene: see `Cache`.
    void Age();

    std::size_t Bytes() const { return kept.Weight(); }
    static constexpr std::size_t limit = 64 << 20;

private:
    Cache<Key, Kept> kept{limit};
};

/// Returns a colour as 32 bits, for use in keys.
std::uint32_t Bits(Colour);
