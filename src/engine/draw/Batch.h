#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <glm/glm.hpp>
#include <memory>
#include <optional>
#include <vector>

#include "engine/draw/Colour.h"
#include "engine/draw/Effects.h"
#include "engine/draw/Outline.h"

class Picture;
struct SDL_Renderer;

/// Collects shapes and pictures, and draws them in this order with few calls to the renderer. Coordinates are pixels
/// from the upper left corner, unless a transform is set.
class Batch {
public:
    explicit Batch(SDL_Renderer& renderer) : renderer(renderer) {}
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;

    using Shading = std::function<Colour(glm::vec2 corner)>;
    /// Draws a convex shape with smooth edges. Its colour changes from `middle` at the point `heart` inside it to
    /// `edge` at the corners.
    void Shape(const Outline&, glm::vec2 heart, Colour middle, const Shading& edge);
    void Shape(const Outline&, Colour);
    /// Draws a rectangle with round corners. Its colour changes from `top` to `bottom`.
    void Panel(const Rect&, float radius, Colour top, Colour bottom);
    void Panel(const Rect& rect, float radius, Colour colour) { Panel(rect, radius, colour, colour); }
    void Circle(glm::vec2 centre, float radius, Colour);
    /// Draws an ellipse of light or shadow that is strongest in the middle and fades out towards its edge.
    void Glow(glm::vec2 centre, glm::vec2 radii, Colour);
    /// Draws a shape with four corners, given in their order around it. Its edges aren't smoothed, so that adjacent
    /// shapes join without a gap.
    void Quad(const std::array<glm::vec2, 4>& corners, const std::array<Colour, 4>& colours);

    /// Draws a picture, or the `part` of it that is given in its own pixels, multiplied by `tint`. In its original
    /// size, the picture is aligned to whole pixels, so that it stays sharp.
    void Image(const std::shared_ptr<Picture>&, const Rect& to, Colour tint = {});
    void Image(const std::shared_ptr<Picture>&, const Rect& to, Colour tint, const Rect& part);
    /// Draws triangles that show parts of a picture. `triangles` has three indices into `corners` for each triangle.
    /// `onPicture` has the position of each corner on the picture, from 0 to 1.
    void Triangles(const std::shared_ptr<Picture>&, const std::vector<glm::vec2>& corners,
                   const std::vector<glm::vec2>& onPicture, const std::vector<int>& triangles);
    /// Draws a picture in its original size. It must have been painted for the current `detail`.
    void Centred(const std::shared_ptr<Picture>&, glm::vec2 middle, Colour tint = {});
    /// Stretches a picture to fill `to`, except for a border of `corner` pixels, which keeps its width. The picture
    /// must have been painted for the current `detail`.
    void Sliced(const std::shared_ptr<Picture>&, const Rect& to, glm::vec2 corner, Colour tint = {});

    /// Sets the transform from coordinates to pixels for everything that is drawn from now on.
    void SetTransform(const glm::mat3x2& now) { transform = now; }
    const glm::mat3x2& Transform() const { return transform; }
    /// How many pixels a unit has in pictures that are painted now. This stays the same while an animation stretches
    /// them.
    float detail = 1;
    Effects effects;
    /// From now on, draws only inside this rectangle of pixels, or everywhere if there is none.
    void SetClip(const std::optional<Rect>&);

    /// Fills the whole target with one colour immediately. What is collected at the moment is drawn over it later.
    void Clear(Colour);
    /// Draws everything collected so far.
    void Flush();

private:
    struct Vertex {
        glm::vec2 at;
        std::array<std::uint8_t, 4> colour;
        glm::vec2 onPicture;
    };
    glm::vec2 ToPixels(glm::vec2 point) const { return transform * glm::vec3(point, 1); }
    float PixelsPerUnit() const;
    void Use(const std::shared_ptr<Picture>&);
    int Add(glm::vec2 pixel, Colour, glm::vec2 onPicture = {0, 0});
    void Triangle(int a, int b, int c) { indices.insert(indices.end(), {a, b, c}); }
    void SoftenRim(int first, int corners);
    /// A part of a picture (`begin` to `end`, from 0 to 1), and where it is drawn: its upper left corner and the two
    /// edges from there, in pixels.
    struct Patch {
        glm::vec2 from, across, down, begin, end;
    };
    void Show(const std::shared_ptr<Picture>&, const Patch&, Colour tint);
    void Put(const std::shared_ptr<Picture>&, const Patch&, Colour tint);
    void PutBand(const std::shared_ptr<Picture>&, const Patch&, float opacity);

    SDL_Renderer& renderer;
    std::shared_ptr<Picture> picture;  // the picture on the collected triangles; nullptr: they have plain colours
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    glm::mat3x2 transform{1, 0, 0, 1, 0, 0};
};
