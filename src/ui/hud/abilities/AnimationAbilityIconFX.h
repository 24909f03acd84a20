#pragma once

#include "engine/ui/effects/Particles.h"
#include "engine/world/Object.h"

/// The effects around the icon of an ability that has just been unlocked, for the screen that shows it to play.
class AnimationAbilityIconFX : public Component {
public:
    Ref<Particles> BackShine, FrontShine, ElectricOne, ElectricTwo, Vihr, Boom;

    FIELDS(AnimationAbilityIconFX, BackShine, FrontShine, ElectricOne, ElectricTwo, Vihr, Boom)
};
