/*
 * Turns pixels or drawing commands into SDL textures that can be drawn again and again. Each way
 * of creating a picture ends in the private constructor, which checks, counts and sets up the
 * texture. Pixels arrive through Written() or FromDots(), drawings through Target(), on which
 * Collage() and Paint() build. The path then splits on DrawsInSoftware(): without a graphics card,
 * the code works directly in the texture's memory; with one, it uploads pixels or makes the
 * texture the render target. Grey() and White() are derived from a picture when first needed and
 * stay valid until Renew() replaces its pixels.
 */
#include "engine/draw/Picture.h"

#include <SDL.h>
#include <fmt/format.h>

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Textures.h"
#include "engine/draw/raster/Raster.h"

static std::size_t picturesMade = 0;

// The three weights add up to 1, so a colour that is grey already stays as it is. The opacity is
// kept.
Colour Saturated(Colour colour, float saturation) {
    float grey = 0.3f * colour.r + 0.59f * colour.g + 0.11f * colour.b;
    return Mix({grey, grey, grey, colour.a}, colour, saturation);
}

std::size_t Picture::Made() {
    return picturesMade;
}

Picture::Picture(std::shared_ptr<SDL_Renderer> renderer, SDL_Texture* texture)
    : renderer(std::move(renderer)), texture(texture) {
    // Callers pass on the result of SDL_CreateTexture() unchecked and rely on this test. When it
    // throws, the destructor doesn't run, so there is no texture to destroy.
    if (!texture) throw Error(fmt::format("a texture can't be created: {}", SDL_GetError()));
    // Counts textures, not calls: Paint() adds two for a small picture, and Renew() adds none
    // while the size stays the same.
    ++picturesMade;
    int width = 0, height = 0;
    SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
    size = {width, height};
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
}

Picture::~Picture() {
    SDL_DestroyTexture(texture);
}

void Picture::MakeOpaque() {
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_NONE);
}

/// Without a graphics card, creates a streaming texture, since DotsOf() can only write into the memory of those. With a
/// graphics card they would waste memory, as SDL keeps a second copy of their pixels.
static SDL_Texture* NewTexture(SDL_Renderer& renderer, glm::ivec2 size,
                               SDL_TextureAccess onCard = SDL_TEXTUREACCESS_STATIC) {
    // `onCard` counts only with a graphics card. In software, even a target is a streaming
    // texture, since Target() writes through DotsOf().
    const auto access = DrawsInSoftware(renderer) ? SDL_TEXTUREACCESS_STREAMING : onCard;
    return SDL_CreateTexture(&renderer, SDL_PIXELFORMAT_ARGB8888, access, size.x, size.y);
}

std::shared_ptr<Picture> Picture::FromSurface(SDL_Surface& surface) {
    return Written({surface.w, surface.h}, [&](const Dots& dots) {
        // SDL wants the length of a row in bytes, while `pitch` counts pixels of 4 bytes each. A
        // result other than 0 means failure.
        if (SDL_ConvertPixels(surface.w, surface.h, surface.format->format, surface.pixels, surface.pitch,
                              SDL_PIXELFORMAT_ARGB8888, dots.first, dots.pitch * 4))
            throw Error(fmt::format("no picture can be made of these pixels: {}", SDL_GetError()));
    });
}

std::shared_ptr<Picture> Picture::Written(glm::ivec2 size, const std::function<void(const Dots&)>& write) {
    auto renderer = Engine::Screen().Renderer();
    if (!DrawsInSoftware(*renderer)) {
        std::vector<Dot> dots(std::size_t(size.x * size.y));
        write({dots.data(), size, size.x});
        auto picture = FromDots(dots, size);
        // Only moved after FromDots() has copied the pixels into the texture. Read() depends on
        // this copy.
        picture->kept = std::move(dots);
        return picture;
    }
    // The constructor must come before DotsOf(), since it throws if there is no texture.
    std::shared_ptr<Picture> picture(new Picture(renderer, NewTexture(*renderer, size)));
    write(DotsOf(*picture->texture));
    return picture;
}

std::shared_ptr<Picture> Picture::FromDots(const std::vector<std::uint32_t>& dots, glm::ivec2 size) {
    auto renderer = Engine::Screen().Renderer();
    auto* texture = NewTexture(*renderer, size);
    if (texture) SDL_UpdateTexture(texture, nullptr, dots.data(), size.x * 4);
    return std::shared_ptr<Picture>(new Picture(std::move(renderer), texture));
}

void Picture::Renew(std::shared_ptr<Picture>& picture, const std::vector<std::uint32_t>& dots, glm::ivec2 size) {
    // Here only the caller's pointer changes, and other holders keep the old picture. With an
    // equal size, the texture is overwritten in place, so all holders see the new pixels.
    if (!picture || picture->size != glm::vec2(size)) {
        picture = FromDots(dots, size);
        return;
    }
    SDL_UpdateTexture(picture->texture, nullptr, dots.data(), size.x * 4);
    // Undoes an earlier MakeOpaque(), since the new pixels may be transparent.
    SDL_SetTextureBlendMode(picture->texture, SDL_BLENDMODE_BLEND);
    // The kept copy and the derived pictures show the old pixels. With a graphics card, Read() and
    // Grey() throw from now on, unless Grey() finds a picture made later.
    picture->kept.clear();
    picture->grey = picture->white = nullptr;
}

std::vector<std::uint32_t> Picture::Read() const {
    if (!DrawsInSoftware(*renderer)) {
        if (kept.empty()) throw Error("the pixels of this picture lie on the graphics card alone");
        return kept;
    }
    std::vector<std::uint32_t> dots(std::size_t(size.x * size.y));
    const Dots own = DotsOf(*texture);
    // Copies row by row, since rows in the texture's memory may be longer than the picture is
    // wide.
    for (int y = 0; y < own.size.y; ++y) std::copy_n(own.Row(y), own.size.x, dots.begin() + y * own.size.x);
    return dots;
}

const std::shared_ptr<Picture>& Picture::Grey() {
    if (grey) return grey;
    auto dots = Read();
    // The weights 77, 151 and 28 add up to 256, and 128 rounds to the nearest value. Multiplying
    // by 0x10101 copies the result into red, green and blue: 0xffff0000 gives 19763 / 256 = 77, so
    // 0xff4d4d4d.
    for (auto& dot : dots)
        dot = (dot & 0xff000000) |
              ((dot >> 16 & 255) * 77 + (dot >> 8 & 255) * 151 + (dot & 255) * 28 + 128) / 256 * 0x10101;
    return grey = FromDots(dots, size);
}

const std::shared_ptr<Picture>& Picture::White() {
    if (white) return white;
    if (DrawsInSoftware(*renderer)) {
        auto dots = Read();
        for (auto& dot : dots) dot |= 0xffffff;
        return white = FromDots(dots, size);
    }
    // Draws only this picture's opacity onto white: the colour stays that of the target, and the opacity becomes that
    // of the picture. Reading the pixels back from the graphics card would be slow.
    const auto shapeAlone =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ZERO, SDL_BLENDOPERATION_ADD);
    white = Target(size, [&](SDL_Renderer& onto) {
        SDL_SetRenderDrawColor(&onto, 255, 255, 255, 0);
        SDL_RenderClear(&onto);
        SDL_BlendMode blending;
        // The blend mode belongs to the texture, so it is put back after the copy. Otherwise,
        // later drawing would change only the opacity of its target.
        SDL_GetTextureBlendMode(texture, &blending);
        SDL_SetTextureBlendMode(texture, shapeAlone);
        SDL_RenderCopy(&onto, texture, nullptr, nullptr);
        SDL_SetTextureBlendMode(texture, blending);
    });
    return white;
}

std::shared_ptr<Picture> Picture::Target(glm::ivec2 size, const std::function<void(SDL_Renderer&)>& draw) {
    auto renderer = Engine::Screen().Renderer();
    const bool inSoftware = DrawsInSoftware(*renderer);
    auto* texture = NewTexture(*renderer, size, SDL_TEXTUREACCESS_TARGET);
    std::shared_ptr<Picture> picture(new Picture(renderer, texture));
    if (inSoftware) {
        Raster raster(DotsOf(*texture));
        draw(*renderer);
        return picture;
    }
    // The earlier target is put back afterwards, so a picture can be made while another one is
    // being painted.
    auto* before = SDL_GetRenderTarget(renderer.get());
    SDL_SetRenderTarget(renderer.get(), texture);
    draw(*renderer);
    SDL_SetRenderTarget(renderer.get(), before);
    return picture;
}

std::shared_ptr<Picture> Picture::Collage(glm::ivec2 size, Colour ground, const std::function<void(Batch&)>& paint) {
    return Target(size, [&](SDL_Renderer& renderer) {
        Batch batch(renderer);
        batch.Clear(ground);
        paint(batch);
        // Must happen inside Target(), while the new picture is still what is drawn onto.
        batch.Flush();
    });
}

std::shared_ptr<Picture> Picture::Paint(glm::ivec2 size, Colour ground, const std::function<void(Batch&)>& paint) {
    if (size.x * size.y > 1 << 16) return Collage(size, ground, paint);  // too large to be painted at twice its size
    // The transform doubles all coordinates, so `paint` works in those of the final size. A
    // picture of 256 x 256 still takes this path; one more row or column makes it too large.
    auto large = Collage(size * 2, ground, [&](Batch& batch) {
        batch.SetTransform({2, 0, 0, 2, 0, 0});
        paint(batch);
    });
    // Shrinking must replace the pixels, not blend them, or `ground` would mix into half-covered
    // pixels a second time.
    large->MakeOpaque();
    return Collage(size, ground, [&](Batch& batch) { batch.Image(large, {{0, 0}, size}); });
}
