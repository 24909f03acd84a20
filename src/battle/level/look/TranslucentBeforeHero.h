#pragma once

#include "engine/world/Component.h"

/// Lets the ground shine through the ModelView or IconView on this object while it covers the hero or what lies around
/// him. He himself is drawn over it by his VisibleBehindObstacles. So the player sees the warnings there, and still how
/// a boss strikes.
class TranslucentBeforeHero : public Component {
public:
    void OnLateFrame() override;

private:
    bool CoversHero(float height) const;

    float opacity = 0.85f;
    float around = 0;       // how much of the ground on all sides of the hero must stay visible
    float seconds = 0.15f;  // duration of the change

public:
    FIELDS(TranslucentBeforeHero, opacity, around, seconds)
};
