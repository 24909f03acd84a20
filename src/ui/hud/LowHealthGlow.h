#pragma once

#include "engine/ui/Visual.h"

/// Lets the edges of the screen glow faintly while the hero has little health, and brightly for a moment when he is
/// hit. The less health is left, the stronger the glow.
class LowHealthGlow : public Graphic {
public:
    /// `health` is the part of the health that is left. Returns 0 for no danger, and 1 when the hero is nearly dead.
    static float Danger(float health);
    /// The current strength of the glow, from 0 to 1.
    float Strength() const { return glow; }

    void OnCreate() override;
    void OnFrame() override;
    void Draw(Batch&, const Rect& box, float opacity) override;

private:
    float glow = 0;   // the present strength of the glow
    float shock = 0;  // 1 when the hero has just been hit; then it falls to 0

public:
    FIELDS_WITH_BASE(LowHealthGlow, Graphic)
};
