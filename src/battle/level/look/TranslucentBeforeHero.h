#pragma once

#include "engine/world/Component.h"

/// Lets the ground shine through the ModelView or IconView on this object while it covers the hero, who is drawn over
/// it by his VisibleBehindObstacles. So the player sees the warnings that lie there, and still how a boss strikes.
class TranslucentBeforeHero : public Component {
public:
    void OnLateFrame() override;

private:
    bool CoversHero(float height) const;

    float opacity = 0.85f;
    float seconds = 0.15f;  // duration of the change

public:
    FIELDS(TranslucentBeforeHero, opacity, seconds)
};
