#pragma once

#include <cmath>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/world/Component.h"

/// Lets the ground shine through the ModelView, IconView or ParticleView on this object while it covers the hero or
/// what lies around him. He himself is drawn over it by his VisibleBehindObstacles. So the player sees the warnings
/// there. With `enemiesToo`, it also becomes a little translucent while it covers the face of an enemy. While it moves
/// fast, such as a falling bell, it stays solid, since then it is what the player should look at.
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
    float OpacityNow(glm::vec2 extent) const;
    /// Whether it covers what is between these heights above the feet of the fighter, or `around` that.
    bool Covers(glm::vec3 fighter, glm::vec2 extent, glm::vec2 heights, float around) const;
    /// Whether it moves or turns fast, or did so a moment ago: what swings stands still at each of its ends.
    bool IsMoving();

    float opacity = 0.6f;         // before the hero
    float beforeEnemies = 0.75f;  // while it covers only enemies
    float around = 0;             // how much of the ground on all sides of the hero must stay visible
    float seconds = 0.15f;        // duration of the change
    bool enemiesToo = true;
    float hangs = 0;  // how far below its object the lower end of the picture hangs

    glm::vec3 place{NAN};  // in the last frame
    glm::quat turn{NAN, NAN, NAN, NAN};
    float sinceMove = 1000;  // seconds

public:
    FIELDS(TranslucentBeforeHero, opacity, beforeEnemies, around, seconds, enemiesToo, hangs)
};

/// A boss stays solid before the hero, whose outline shows through him.
class SolidBeforeHero : public TranslucentBeforeHero {
public:
    void OnLateFrame() override;
    FIELDS(SolidBeforeHero)
};
