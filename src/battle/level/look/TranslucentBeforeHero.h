#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/world/Component.h"

/// Lets the ground shine through the ModelView, IconView or ParticleView on this object while it covers the hero or
/// what lies around him. He himself is drawn over it by his VisibleBehindObstacles. So the player sees the warnings
/// there. With `enemiesToo`, also while it covers an enemy.
class TranslucentBeforeHero : public Component {
public:
    void OnLateFrame() override;
    /// Whether an enemy there would stand inside what is on this object, or hidden behind it.
    bool Hides(glm::vec3 enemy) const;

protected:
    bool CoversHero(glm::vec2 extent) const;

private:
    /// Width and height of what is on this object, as it covers the ground behind it; 0: there is nothing.
    glm::vec2 Extent() const;
    bool CoversSomebody(glm::vec2 extent) const;
    bool Covers(glm::vec3 fighter, glm::vec2 extent) const;

    float opacity = 0.6f;
    float around = 0;       // how much of the ground on all sides of the hero must stay visible
    float seconds = 0.15f;  // duration of the change
    bool enemiesToo = true;
    float hangs = 0;  // how far below its object the lower end of the picture hangs

public:
    FIELDS(TranslucentBeforeHero, opacity, around, seconds, enemiesToo, hangs)
};

/// A boss stays solid before the hero, whose outline shows through him.
class SolidBeforeHero : public TranslucentBeforeHero {
public:
    void OnLateFrame() override;
    FIELDS(SolidBeforeHero)
};
