#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

/// Makes the hero's own shots larger with each ability that he picks up in a battle, and shows a glow behind them. Once
/// three abilities change his shots, they are great: at once larger still, with a glow of their own.
class GrowingShots : public Component {
public:
    bool AreGreat(std::size_t powers) const { return powers >= powersOfGreat; }
    const std::shared_ptr<Template>& Glow(std::size_t powers) const { return AreGreat(powers) ? greatFx : trailFx; }
    /// How large the shots are, as a factor. The more shots there are in a volley, the less each of them grows.
    float Size(std::size_t shots, std::size_t powers) const;

private:
    static constexpr std::size_t powersOfGreat = 3;

    std::shared_ptr<Template> trailFx, greatFx;  // the glow of common and of great shots
    float step = 0.1f;                           // growth with each ability
    float greatStep = 0.2f;                      // growth when the shots become great
    float most = 0.8f;                           // limit of both together

public:
    FIELDS(GrowingShots, trailFx, greatFx, step, greatStep, most)
};
