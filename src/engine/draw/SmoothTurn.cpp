#include "engine/draw/SmoothTurn.h"

#include <algorithm>
#include <bit>
#include <cstdint>
#include <cstring>
#include <memory>
#include <vector>

#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/draw/Screen.h"

namespace {

using Dot = std::uint32_t;  // 0xAARRGGBB

/// A texture that only ever grows.
class Slate {
public:
    SDL_Texture* AtLeast(SDL_Renderer& renderer, SDL_TextureAccess access, glm::ivec2 wanted) {
        if (texture && glm::max(size, wanted) == size) return texture.get();
        size = glm::max(size, wanted + 32);
        texture.reset(SDL_CreateTexture(&renderer, SDL_PIXELFORMAT_ARGB8888, access, size.x, size.y));
        return texture.get();
    }

private:
    std::unique_ptr<SDL_Texture, decltype(&SDL_DestroyTexture)> texture{nullptr, SDL_DestroyTexture};
    glm::ivec2 size{0};
};

/// Kept from call to call: fresh memory for a large picture takes longer than turning it.
struct TurningTable {
    std::shared_ptr<SDL_Renderer> renderer = Engine::Screen().Renderer();  // textures must not outlive it
    Slate copy, upright;
    std::vector<Dot> source, turned;
};

/// The part and one dot more all around, which is clear where the texture ends.
void ReadAround(TurningTable& table, SDL_Texture& texture, const SDL_Rect& part, glm::ivec2 whole) {
    auto& renderer = *table.renderer;
    SDL_Rect wanted{part.x - 1, part.y - 1, part.w + 2, part.h + 2}, all{0, 0, whole.x, whole.y}, from;
    auto& dots = table.source;
    dots.assign(std::size_t(wanted.w * wanted.h), 0);
    auto* copy = table.copy.AtLeast(renderer, SDL_TEXTUREACCESS_TARGET, {wanted.w, wanted.h});
    if (!copy || !SDL_IntersectRect(&wanted, &all, &from)) return;
    SDL_Rect to{from.x - wanted.x, from.y - wanted.y, from.w, from.h};
    auto* before = SDL_GetRenderTarget(&renderer);
    SDL_BlendMode blending;
    SDL_GetTextureBlendMode(&texture, &blending);
    SDL_SetTextureBlendMode(&texture, SDL_BLENDMODE_NONE);
    SDL_SetTextureColorMod(&texture, 255, 255, 255);  // SDL leaves the tint on it that it was last drawn upright with
    SDL_SetTextureAlphaMod(&texture, 255);
    SDL_SetRenderTarget(&renderer, copy);
    SDL_RenderCopy(&renderer, &texture, &from, &to);
    SDL_RenderReadPixels(&renderer, &to, SDL_PIXELFORMAT_ARGB8888, &dots[std::size_t(to.y * wanted.w + to.x)],
                         wanted.w * 4);
    SDL_SetRenderTarget(&renderer, before);
    SDL_SetTextureBlendMode(&texture, blending);
}

/// `share` is that of the second, from 0 to 256. Two channels are mixed at once.
Dot Between(Dot a, Dot b, Dot share) {
    if (a == b) return a;
    Dot opacity = (a >> 24) * (256 - share) + (b >> 24) * share;
    if (opacity == 0) return 0;
    if ((a ^ b) >> 24) share = (b >> 24) * share * 256 / opacity;  // what is clear lends no colour
    auto mixed = [&](Dot mask) { return ((a & mask) * (256 - share) + (b & mask) * share) >> 8 & mask; };
    return opacity >> 8 << 24 | mixed(0xff00ff) | mixed(0xff00);
}

/// Between a dot, the one to its right and the two below them. Where they are equally opaque, as nearly everywhere,
/// all their channels are mixed at once.
Dot Among(const Dot* upper, const Dot* lower, Dot across, Dot down) {
    Dot any = (upper[0] | upper[1] | lower[0] | lower[1]) >> 24,
        all = (upper[0] & upper[1] & lower[0] & lower[1]) >> 24;
    if (any == 0) return 0;
    if (any != all) return Between(Between(upper[0], upper[1], across), Between(lower[0], lower[1], across), down);
    using Bytes = std::uint8_t __attribute__((vector_size(8)));
    using Channels = std::uint16_t __attribute__((vector_size(16)));  // of two dots
    auto read = [](const Dot* two) {
        Bytes bytes;
        std::memcpy(&bytes, two, sizeof bytes);
        return __builtin_convertvector(bytes, Channels);
    };
    auto mix = [](Channels a, Channels b, Dot share) {
        return (a * std::uint16_t(256 - share) + b * std::uint16_t(share)) >> 8;
    };
    Channels both = mix(read(upper), read(lower), down);
    Channels mixed = mix(both, __builtin_shufflevector(both, both, 4, 5, 6, 7, 4, 5, 6, 7), across);
    return Dot(std::bit_cast<std::uint64_t>(__builtin_convertvector(mixed, Bytes)));
}

/// Puts that much of the turned strip on the screen, where the strip begins at `corner`.
void ShowStrip(TurningTable& table, int pitch, const SDL_Rect& seen, glm::ivec2 corner, SDL_Color tint) {
    SDL_Rect from{0, 0, seen.w, seen.h}, to{corner.x + seen.x, corner.y, seen.w, seen.h};
    auto* upright = table.upright.AtLeast(*table.renderer, SDL_TEXTUREACCESS_STREAMING, {seen.w, seen.h});
    SDL_UpdateTexture(upright, &from, table.turned.data() + seen.x, pitch * 4);
    SDL_SetTextureBlendMode(upright, SDL_BLENDMODE_BLEND);
    SDL_SetTextureColorMod(upright, tint.r, tint.g, tint.b);
    SDL_SetTextureAlphaMod(upright, tint.a);
    SDL_RenderCopy(table.renderer.get(), upright, &from, &to);
}

}  // namespace

void DrawSmoothlyTurned(SDL_Texture& texture, const SDL_Rect& part, const glm::mat3x2& toPixels, SDL_Color tint) {
    auto& table = EngineLocal<TurningTable>();
    auto& renderer = *table.renderer;
    glm::ivec2 whole;
    SDL_QueryTexture(&texture, nullptr, nullptr, &whole.x, &whole.y);
    SDL_Rect view;
    SDL_RenderGetViewport(&renderer, &view);
    glm::vec2 middle = toPixels * glm::vec3(0.5f, 0.5f, 1);
    glm::vec2 reach = (glm::abs(toPixels[0]) + glm::abs(toPixels[1])) / 2.f + 1.f;
    glm::ivec2 first = glm::max(middle - reach, 0.f), last = glm::min(middle + reach + 1.f, glm::vec2(view.w, view.h));
    glm::ivec2 size = last - first;
    glm::mat2 turn(toPixels[0] / float(part.w), toPixels[1] / float(part.h));
    if (size.x < 1 || size.y < 1 || !(std::abs(glm::determinant(turn)) > 1e-4f)) return;

    // Places count from the middle of the first dot that was read. It fades out only where the texture ends.
    ReadAround(table, texture, part, whole);
    const int pitch = part.w + 2;
    const glm::mat2 back = glm::inverse(turn);
    const float left = part.x > 0 ? 0.5f : 0, right = float(part.w) + (part.x + part.w < whole.x ? 0.5f : 1);
    const float top = part.y > 0 ? 0.5f : 0, bottom = float(part.h) + (part.y + part.h < whole.y ? 0.5f : 1);
    const glm::vec2 step = back[0];
    const Dot* source = table.source.data();

    // In strips: they need little memory, and their clear ends are never blended.
    constexpr int stripRows = 48;
    for (int strip = first.y; strip < last.y; strip += stripRows) {
        const int rows = std::min(stripRows, last.y - strip);
        table.turned.assign(std::size_t(size.x * rows), 0);
        Dot* out = table.turned.data();
        int firstSeen = size.x, lastSeen = -1;
        for (int row = strip; row < strip + rows; ++row, out += size.x) {
            glm::vec2 start = back * (glm::vec2(first.x, row) + 0.5f - toPixels[2]) + 0.5f;
            auto isOnPart = [&](int column) {
                float x = start.x + step.x * float(column), y = start.y + step.y * float(column);
                return x >= left && x < right && y >= top && y < bottom;
            };
            int begin = 0, end = size.x;
            while (begin < end && !isOnPart(begin)) ++begin;
            while (begin < end && !isOnPart(end - 1)) --end;
            for (int column = begin; column < end; ++column) {
                int x = int((start.x + step.x * float(column)) * 256),
                    y = int((start.y + step.y * float(column)) * 256);
                const Dot* near = source + (y >> 8) * pitch + (x >> 8);
                out[column] = Among(near, near + pitch, Dot(x & 255), Dot(y & 255));
            }
            while (begin < end && out[begin] == 0) ++begin;
            while (begin < end && out[end - 1] == 0) --end;
            if (begin < end) firstSeen = std::min(firstSeen, begin), lastSeen = std::max(lastSeen, end - 1);
        }
        if (firstSeen <= lastSeen)
            ShowStrip(table, size.x, {firstSeen, 0, lastSeen - firstSeen + 1, rows}, {first.x, strip}, tint);
    }
}
