#pragma once

#include "engine/world/Component.h"

/// Makes the widget on this object translucent while it covers an enemy, so that the player sees who shoots at him from
/// below the upper edge of the screen. With `heroToo`, also while it covers the hero. The object needs a FadeGroup.
class TranslucentBeforeEnemies : public Component {
public:
    void OnLateFrame() override;

private:
    bool CoversFighter() const;

    float opacity = 0.35f;
    float seconds = 0.2f;  // duration of the change
    bool heroToo = false;

public:
    FIELDS(TranslucentBeforeEnemies, opacity, seconds, heroToo)
};
