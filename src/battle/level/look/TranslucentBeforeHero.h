#pragma once

#include "engine/world/Component.h"

/// Makes the ModelView or IconView on this object translucent while it covers the hero. So the player sees him, and
/// what comes at him, even below a boss who has just landed on him, or behind a giant bell.
class TranslucentBeforeHero : public Component {
public:
    void OnLateFrame() override;

private:
    bool CoversHero(float height) const;

    float opacity = 0.5f;
    float seconds = 0.15f;  // duration of the change

public:
    FIELDS(TranslucentBeforeHero, opacity, seconds)
};
