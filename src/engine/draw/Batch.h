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

/// Collects shapes and pictures and draws them in their order, with few calls to the renderer. Coordinates are pixels,
/// y down, unless a transform is set.
class Batch {
public:
    explicit Batch(SDL_Renderer& renderer) : renderer(renderer) {}
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;

    using Shading = std::function<Colour(glm::vec2 corner)>;
    /// A convex shape with smooth edges. Its colour changes from `middle` at `heart`, any point inside, to `edge` at
    /// the corners.
    void Shape(const Outline&, glm::vec2 heart, Colour middle, const Shading& edge);
    void Shape(const Outline&, Colour);
    /// A rectangle with round corners, its colour running down from `top` to `bottom`.
    void Panel(const Rect&, float radius, Colour top, Colour bottom);
    void Panel(const Rect& rect, float radius, Colour colour) { Panel(rect, radius, colour, colour); }
    void Circle(glm::vec2 centre, float radius, Colour);
    /// Light or shadow: strongest in the middle, gone at its rim.
    void Glow(glm::vec2 centre, glm::vec2 radii, Colour);
    /// Four corners in order, without smooth edges: for shapes that join without a gap.
    void Quad(const std::array<glm::vec2, 4>& corners, const std::array<Colour, 4>& colours);

    /// A picture, or the `part` of it given in its own pixels, tinted. In its original size, it is aligned to whole
    /// pixels.
    void Image(const std::shared_ptr<Picture>&, const Rect& to, Colour tint = {});
    void Image(const std::shared_ptr<Picture>&, const Rect& to, Colour tint, const Rect& part);
    /// Triangles that show parts of a picture: `triangles` has three indices of corners for each, and `onPicture` says
    /// where each corner lies on the picture, from 0 to 1.
    void Triangles(const std::shared_ptr<Picture>&, const std::vector<glm::vec2>& corners,
                   const std::vector<glm::vec2>& onPicture, const std::vector<int>& triangles);
    /// Draws a picture in its original size. It must have been painted for the present `detail`.
    void Centred(const std::shared_ptr<Picture>&, glm::vec2 middle, Colour tint = {});
    /// Stretches a picture that was painted for this `detail` to fill `to`. The `corner` pixels along its edges keep
    /// their size.
    void Sliced(const std::shared_ptr<Picture>&, const Rect& to, glm::vec2 corner, Colour tint = {});

    /// Sets how coordinates are turned into pixels from now on. It may rotate, scale and mirror.
    void SetTransform(const glm::mat3x2& now) { transform = now; }
    const glm::mat3x2& Transform() const { return transform; }
    /// How many pixels a unit covers, apart from animations that stretch for a moment. Pictures are made for this size.
    float detail = 1;
    Effects effects;
    /// From now on, nothing is drawn outside this rectangle of pixels. Without one, drawing isn't limited.
    void SetClip(const std::optional<Rect>&);

    /// Fills everything with one colour, at once.
    void Clear(Colour);
    /// Draws what was collected.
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
    /// A part of a picture, from `begin` to `end` in 0 to 1, and where its upper left corner and two edges lie in
    /// pixels.
    struct Patch {
        glm::vec2 from, across, down, begin, end;
    };
    void Show(const std::shared_ptr<Picture>&, const Patch&, Colour tint);
    void Put(const std::shared_ptr<Picture>&, const Patch&, Colour tint);
    void PutBand(const std::shared_ptr<Picture>&, const Patch&, float opacity);

    SDL_Renderer& renderer;
    std::shared_ptr<Picture> picture;  // what the collected triangles show; none: plain colour
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    glm::mat3x2 transform{1, 0, 0, 1, 0, 0};
};
