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

/// Pixels that are painted once and drawn often. Draw them with Batch::Image.
class Picture {
public:
    static std::shared_ptr<Picture> FromSurface(SDL_Surface&);
    /// Creates a picture from pixels, row by row in the format of Packed().
    static std::shared_ptr<Picture> FromDots(const std::vector<std::uint32_t>&, glm::ivec2 size);
    /// Creates a picture whose pixels are all set by `write`. Without a graphics card, `write` gets the picture's own
    /// memory, so nothing is copied. With a graphics card, a copy of the pixels stays in main memory, since reading
    /// them back from the card would be slow.
    static std::shared_ptr<Picture> Written(glm::ivec2 size, const std::function<void(const Dots&)>& write);
    /// For a picture that changes in each frame: replaces its pixels. A new picture is only created if the size has
    /// changed.
    static void Renew(std::shared_ptr<Picture>&, const std::vector<std::uint32_t>&, glm::ivec2 size);
    /// Paints a picture with the renderer of the screen. A small picture is painted at twice its size and then shrunk,
    /// for smooth edges. `ground` is the colour behind the drawing. Even if it is transparent, it mixes into
    /// half-covered pixels, so choose the colour that the drawing has at its edges.
    static std::shared_ptr<Picture> Paint(glm::ivec2 size, Colour ground, const std::function<void(Batch&)>& paint);
    /// Like Paint, but always at the final size: for a picture that consists of others, whose edges are smooth already.
    static std::shared_ptr<Picture> Collage(glm::ivec2 size, Colour ground, const std::function<void(Batch&)>& paint);

    Picture(const Picture&) = delete;
    Picture& operator=(const Picture&) = delete;
    ~Picture();

    glm::vec2 Size() const { return size; }
    /// Declares that no pixel is transparent. The picture is then drawn faster, but can't fade.
    void MakeOpaque();
    std::size_t Bytes() const { return std::size_t(size.x * size.y) * 4; }

    /// Returns the pixels in the format of FromDots(). If there is a graphics card, this only works for a `Written`
    /// picture.
    std::vector<std::uint32_t> Read() const;
    /// Copies of this picture with the same opacity: in shades of grey, and all white. Created when first needed.
    const std::shared_ptr<Picture>& Grey();
    const std::shared_ptr<Picture>& White();
    /// How many pictures were created since the program began. While nothing on the screen changes, the number must not
    /// grow.
    static std::size_t Made();

private:
    friend class Batch;
    Picture(std::shared_ptr<SDL_Renderer>, SDL_Texture*);
    static std::shared_ptr<Picture> Target(glm::ivec2 size, const std::function<void(SDL_Renderer&)>& draw);
    std::shared_ptr<SDL_Renderer> renderer;  // keeps the renderer alive, since its textures can't exist without it
    SDL_Texture* texture;
    glm::vec2 size{0};
    std::vector<std::uint32_t> kept;  // copy of the pixels of a `Written` picture, if it is on the graphics card
    std::shared_ptr<Picture> grey, white;
};

/// Packed() converts a colour to a pixel of a picture, 0xAARRGGBB; Unpacked() converts it back.
inline std::uint32_t Packed(Colour colour) {
    auto byte = [](float part) { return std::uint32_t(int((part > 0 ? part < 1 ? part : 1 : 0) * 255 + 0.5f)); };
    return byte(colour.a) << 24 | byte(colour.r) << 16 | byte(colour.g) << 8 | byte(colour.b);
}
inline Colour Unpacked(std::uint32_t dot) {
    return {float(dot >> 16 & 255) / 255, float(dot >> 8 & 255) / 255, float(dot & 255) / 255, float(dot >> 24) / 255};
}
/// Returns the colour with its saturation multiplied; 0 gives grey.
Colour Saturated(Colour, float saturation);
