#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "engine/draw/Cache.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Rect.h"

/// A picture of a thing, and how it lies around the thing's place in the arena.
struct Sprite {
    std::shared_ptr<Picture> picture;
    Rect around;  ///< in pixels; the thing's place is 0, 0

    /// Draws it with the thing's place at the pixel `at`, and stretched around that.
    void Draw(Batch&, glm::vec2 at, glm::vec2 stretch = {1, 1}, float opacity = 1) const;
};

/// Keeps the pictures of things that come in numbers: fighters in each pose and direction, shadows, shots, sparks.
class Sprites {
public:
    using Key = std::array<std::uint64_t, 4>;
    /// The first number of a key, so that no painter gets the picture of another. Models use their address instead.
    enum Kind : std::uint64_t { ModelShadow = 1, BoxShadow, Box, Particle };
    using Kept = std::shared_ptr<const Sprite>;

    Sprites();
    /// Nullptr when the sprite isn't there, or no longer.
    Kept Find(const Key& key) {
        auto* found = kept.Find(key);
        return found ? *found : nullptr;
    }
    Kept Add(const Key&, Sprite);
    /// Returns the sprite; makes it when it isn't there.
    template <class Make>
    Kept Get(const Key& key, Make&& make) {
        auto found = Find(key);
        return found ? found : Add(key, make());
    }

    /// To be called after each frame: see `Cache`.
    void Settle();
    /// To be called for each new scene.
    void Age();

    std::size_t Bytes() const { return kept.Weight(); }
    static constexpr std::size_t limit = 64 << 20;

private:
    Cache<Key, Kept> kept{limit};
};

/// A colour in 32 bits, for keys.
std::uint32_t Bits(Colour);
