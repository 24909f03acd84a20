#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "engine/draw/Cache.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Rect.h"

/// A picture of a thing, and how it lies around the thing's place.
struct Sprite {
    std::shared_ptr<Picture> picture;
    Rect around;  ///< in pixels, the place being 0, 0

    /// With the place at a pixel, stretched from there.
    void Draw(Batch&, glm::vec2 at, glm::vec2 stretch = {1, 1}, float opacity = 1) const;
};

/// What comes in numbers is painted once and kept: fighters in each pose and direction, shadows, shots, sparks.
class Sprites {
public:
    using Key = std::array<std::uint64_t, 4>;
    /// A key's first number, so that no two painters take each other's pictures. A model uses its address there.
    enum Kind : std::uint64_t { ModelShadow = 1, BoxShadow, Box, Particle };
    using Kept = std::shared_ptr<const Sprite>;

    Sprites();
    /// Nullptr when it isn't there, or no longer.
    Kept Find(const Key& key) {
        auto* found = kept.Find(key);
        return found ? *found : nullptr;
    }
    Kept Add(const Key&, Sprite);
    /// Takes the sprite, or makes it.
    template <class Make>
    Kept Get(const Key& key, Make&& make) {
        auto found = Find(key);
        return found ? found : Add(key, make());
    }

    /// After each frame: see `Cache`.
    void Settle();
    /// For each new scene.
    void Age();

    std::size_t Bytes() const { return kept.Weight(); }
    static constexpr std::size_t limit = 64 << 20;

private:
    Cache<Key, Kept> kept{limit};
};

/// For keys: the colour in its 32 bits.
std::uint32_t Bits(Colour);
