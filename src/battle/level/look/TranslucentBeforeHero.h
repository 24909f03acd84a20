#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/world/Component.h"

/// Lets the ground shine through the ModelView, IconView or ParticleView on this object while it covers the hero or
/// what lies around him. He himself is drawn over it by his VisibleBehindObstacles. So the player sees the warnings
/// there. With `enemiesToo`, it also becomes a little translucent while it covers the face of an enemy.
class TranslucentBeforeHero : public Component {
public:
    void OnLateFrame() override;

protected:
    bool CoversHero(glm::vec2 extent) const;

private:
    /// Width and height of what is on this object, as it covers the ground behind it; 0: there is nothing.
    glm::vec2 Extent() const;
    float OpacityNow(glm::vec2 extent) const;
    /// Whether it covers what is between these heights above the feet of the fighter, or `around` that.
    bool Covers(glm::vec3 fighter, glm::vec2 extent, glm::vec2 heights, float around) const;

    float opacity = 0.6f;         // before the hero
    float beforeEnemies = 0.75f;  // while it covers only enemies
    float around = 0;             // how much of the ground on all sides of the hero must stay visible
    bool enemiesToo = true;

public:
    FIELDS(TranslucentBeforeHero, opacity, beforeEnemies, around, enemiesToo)
};

/// A boss stays solid before the hero, whose outline shows through him.
class SolidBeforeHero : public TranslucentBeforeHero {
public:
    void OnLateFrame() override;
    FIELDS(SolidBeforeHero)
};
