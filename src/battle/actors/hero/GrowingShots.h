#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

/// Makes the hero's own shots larger with each ability that he picks up in a battle, and shows a glow behind them.
class GrowingShots : public Component {
public:
    std::shared_ptr<Template> trailFx;  ///< the glow
    /// How large the shots are, as a factor. The more shots there are in a volley, the less each of them grows.
    float Size(std::size_t shots) const;

private:
    float step = 0.1f;  // growth with each ability
    int most = 8;       // abilities that count

public:
    FIELDS(GrowingShots, trailFx, step, most)
};
