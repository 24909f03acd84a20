#include "engine/draw/models/Sprites.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"

void Sprite::Draw(Batch& batch, glm::vec2 at, glm::vec2 stretch, float opacity, Colour light) const {
    glm::vec2 size = around.size * stretch;
    // If the size changes by less than a pixel, the original size is used, since stretching would only blur the
    // picture.
    if (glm::all(glm::lessThan(glm::abs(size - around.size), glm::vec2(1)))) size = around.size, stretch = {1, 1};
    batch.Image(picture, {at + around.at * stretch, size}, Fade(light, opacity));
}

Sprites::Sprites() {
    Engine::Screen().changed.Subscribe([this] { kept.Clear(); });
}

Sprites::Kept Sprites::Add(const Key& key, Sprite sprite) {
    auto weight = sprite.picture->Bytes();
    return kept.Add(key, std::make_shared<Sprite>(std::move(sprite)), weight);
}

/// Keeps more pictures while an arena is open, since the poses of fighters are needed again and again.
void Sprites::Settle() {
    kept.Settle(Engine::Screen().BytesOfScreens(ArenaView::Current() ? 13 : 6));
}

void Sprites::Age() {
    kept.Age();
}

std::uint32_t Bits(Colour colour) {
    auto byte = [](float part) { return std::uint32_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
    return byte(colour.r) << 24 | byte(colour.g) << 16 | byte(colour.b) << 8 | byte(colour.a);
}
