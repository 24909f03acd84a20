#pragma once

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/draw/models/Model.h"
#include "engine/draw/models/Sprites.h"

class Animator;
class ArenaView;

/// Shows a model where its object stands, in the pose of the animator on it or above it.
class ModelView : public ArenaDrawer {
public:
    std::shared_ptr<Model> model;
    std::optional<Colour> colour;  ///< instead of the model's main colour
    Colour tint{1, 1, 1, 0};       ///< mixed into everything, by its opacity
    float flash = 0;               ///< up to 1: all white, for a hit
    float opacity = 1;
    std::optional<int> order;  ///< instead of its depth: higher ones are drawn on top

    /// Where anything shown above the model, like a health bar, begins.
    glm::vec3 Top() const;
    /// Draws the same picture again, on top of whatever was drawn since.
    void DrawAgain(Batch&, float strength) const;

    void OnStart() override;
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows, layer}; }

private:
    struct Taken {
        Sprites::Kept sprite;
        float unit = 0;  // the pixels in a unit for which it was painted
    };
    bool IsInView(const ArenaView&) const;
    void DrawPictures(Batch&, float strength) const;
    void DrawShadow(Batch&, const ArenaView&) const;
    Taken Take(float unit, glm::vec3 turn, Colour tint, const Taken& standIn) const;

    DrawLayer layer = DrawLayer::Objects;
    Ref<Animator> animator;
    Taken last, lastFlash;         // stand in until the next picture is painted
    glm::vec2 at{0}, seenUnit{1};  // where they lie on the screen, and how many pixels a unit covers there
    float lastScale = 0;

public:
    FIELDS(ModelView, model, colour, tint, flash, opacity, order, layer)
};
