#pragma once

#include "engine/ui/Visual.h"

/// The edges of the screen glow to the beat of the hero's heart: the less health he has left, the stronger.
class LowHealthGlow : public Graphic {
public:
    /// `health` is the part that the hero has left. 0: no danger, 1: he is nearly dead.
    static float Danger(float health);
    /// The current strength of the glow, from 0 to 1.
    float Strength() const { return glow; }

    void OnFrame() override;
    void Draw(Batch&, const Rect& box, float opacity) override;

private:
    float reach = 110;  // the glow's width
    float glow = 0;     // its current strength

public:
    FIELDS_WITH_BASE(LowHealthGlow, Graphic, reach)
};
