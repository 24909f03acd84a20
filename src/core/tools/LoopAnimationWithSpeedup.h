#pragma once

#include <vector>

#include "engine/world/Component.h"

/// Spins a wheel turn by turn, faster or slower each time. The animator beside it has the states "AbilityDropWheel"
/// and, for the last turn, "AbilityDropWheelFinal", each with a trigger of its name. No scene of the game uses it.
class LoopAnimationWithSpeedup : public Component {
public:
    void Animate();

private:
    Routine Spin();

    std::vector<float> speed;
    RoutineHandle spinning;

public:
    FIELDS(LoopAnimationWithSpeedup, speed)
    CALLS(Animate)
};
