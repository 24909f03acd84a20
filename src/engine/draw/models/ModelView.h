#pragma once

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/draw/models/Model.h"
#include "engine/draw/models/Sprites.h"

class Animator;
class ArenaView;

/// Shows a model at the position of its object, in the pose of the Animator on this object or on a parent.
class ModelView : public ArenaDrawer {
public:
    std::shared_ptr<Model> model;
    std::optional<Colour> colour;      ///< replaces the model's main colour
    Colour tint{1, 1, 1, 0};           ///< mixed into all colours; its opacity is the strength
    float flash = 0;                   ///< 0 to 1: how white the model is drawn, to show that it was hit
    Colour flashTint{1, 1, 1, 0.62f};  ///< mixed into all colours at the height of a flash
    Colour light;                      ///< multiplied with all colours; needs no new pictures, unlike `tint`
    bool isDazed = false;              ///< shows the model's face of pain, whatever the pose
    bool hasRim = false;               ///< draws a bright line around the model, so that it is found in a crowd
    float opacity = 1;
    std::optional<int> order;  ///< if set, replaces the depth: models with a higher order are drawn on top

    /// The point above the model where a health bar is shown.
    glm::vec3 Top() const;
    /// Paints the model in its usual stance, facing the viewer, for use outside of the arena. A unit has `unit` pixels.
    Sprite Portrait(float unit) const;
    /// Draws the model's last picture again, over everything that was drawn since and may hide it.
    void DrawAgain(Batch&, float strength) const;
    /// Draws only the white line around the model's last picture.
    void DrawRim(Batch&);

    void OnStart() override;
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows, layer}; }

private:
    struct Taken {
        Sprites::Kept sprite;
        float unit = 0;  // how many pixels a unit has in the sprite
    };
    bool IsInView(const ArenaView&) const;
    void DrawPictures(Batch&, float strength) const;
    void DrawShadow(Batch&, const ArenaView&) const;
    Taken Take(float unit, glm::vec3 turn, Colour tint, const Taken& standIn, bool isOnlyRim = false) const;

    DrawLayer layer = DrawLayer::Objects;
    Ref<Animator> animator;
    Taken last, lastFlash, lastRim;  // the current pictures, shown until new ones are painted
    glm::vec3 lastTurn{0};
    glm::vec2 at{0}, seenUnit{1};  // position of the pictures on the screen, and how many pixels a unit has there
    float lastScale = 0, steadyScale = 0;  // steadyScale: the last one that stayed the same for two frames

public:
    FIELDS(ModelView, model, colour, flash, hasRim, layer)
};
