#pragma once

#include <cstdint>
#include <functional>
#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "engine/draw/Colour.h"

class Batch;
struct Dots;
struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

/// Pixels that were made once and are shown often. Draw them with Batch::Image.
class Picture {
public:
    static std::shared_ptr<Picture> FromSurface(SDL_Surface&);
    /// Made of pixels, row by row, in the format of Packed().
    static std::shared_ptr<Picture> FromDots(const std::vector<std::uint32_t>&, glm::ivec2 size);
    /// `write` must set each pixel. Without a graphics card it writes into the picture's own memory, and nothing is
    /// copied. With one, the pixels are kept beside the card's: reading them back would stall it.
    static std::shared_ptr<Picture> Written(glm::ivec2 size, const std::function<void(const Dots&)>& write);
    /// For a picture that changes in each frame: replaces its pixels. A new picture is made only when there is none of
    /// that size.
    static void Renew(std::shared_ptr<Picture>&, const std::vector<std::uint32_t>&, glm::ivec2 size);
    /// Draws a picture now, with the renderer of the screen; small ones twice as large and then shrunk, for smooth
    /// edges. `ground` is the colour below the drawing. Even a transparent one still shows in half-covered pixels, so
    /// give it the colour of whatever forms the edges.
    static std::shared_ptr<Picture> Paint(glm::ivec2 size, Colour ground, const std::function<void(Batch&)>& paint);
    /// Like Paint, but always in the final size: for a picture composed of others, whose edges are smooth already.
    static std::shared_ptr<Picture> Collage(glm::ivec2 size, Colour ground, const std::function<void(Batch&)>& paint);

    Picture(const Picture&) = delete;
    Picture& operator=(const Picture&) = delete;
    ~Picture();

    glm::vec2 Size() const { return size; }
    /// Declares the picture opaque: it is drawn faster then, but can't fade.
    void MakeOpaque();
    std::size_t Bytes() const { return std::size_t(size.x * size.y) * 4; }

    /// Its pixels, as FromDots takes them. With a graphics card, only a `Written` picture has any.
    std::vector<std::uint32_t> Read() const;
    /// The same picture in shades of grey, and its shape alone in white. Made when first needed.
    const std::shared_ptr<Picture>& Grey();
    const std::shared_ptr<Picture>& White();
    /// How many pictures were made since the program began: a screen where nothing changes makes none.
    static std::size_t Made();

private:
    friend class Batch;
    Picture(std::shared_ptr<SDL_Renderer>, SDL_Texture*);
    static std::shared_ptr<Picture> Target(glm::ivec2 size, const std::function<void(SDL_Renderer&)>& draw);
    std::shared_ptr<SDL_Renderer> renderer;  // textures must not outlive it
    SDL_Texture* texture;
    glm::vec2 size{0};
    std::vector<std::uint32_t> kept;  // the pixels of a `Written` picture that lies on the graphics card
    std::shared_ptr<Picture> grey, white;
};

/// A colour as a pixel of a picture, 0xAARRGGBB, and back.
inline std::uint32_t Packed(Colour colour) {
    auto byte = [](float part) { return std::uint32_t(int((part > 0 ? part < 1 ? part : 1 : 0) * 255 + 0.5f)); };
    return byte(colour.a) << 24 | byte(colour.r) << 16 | byte(colour.g) << 8 | byte(colour.b);
}
inline Colour Unpacked(std::uint32_t dot) {
    return {float(dot >> 16 & 255) / 255, float(dot >> 8 & 255) / 255, float(dot & 255) / 255, float(dot >> 24) / 255};
}
/// The same colour with less saturation; 0: grey.
Colour Saturated(Colour, float saturation);
