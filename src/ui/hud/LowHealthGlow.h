#pragma once

#include "engine/ui/Visual.h"

/// The edges of the screen glow in the beat of the hero's heart, the stronger the less health he has left.
class LowHealthGlow : public Graphic {
public:
    /// 0: he is well, 1: he is nearly dead or about to be.
    static float Danger(float health);
    /// Of the glow, now.
    float Strength() const { return glow; }

    void OnFrame() override;
    void Draw(Batch&, const Rect& box, float opacity) override;

private:
    float reach = 110;  // from the edge inwards
    float glow = 0;     // what is seen of the colour now

public:
    FIELDS_WITH_BASE(LowHealthGlow, Graphic, reach)
};
