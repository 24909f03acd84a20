#pragma once

#include "engine/ui/effects/Particles.h"
#include "engine/world/Object.h"

/// The particles around the icon of an ability that has just been unlocked. The screen that shows the icon plays them.
class AnimationAbilityIconFX : public Component {
public:
    Ref<Particles> BackShine, FrontShine, ElectricOne, ElectricTwo, Vihr, Boom;

    FIELDS(AnimationAbilityIconFX, BackShine, FrontShine, ElectricOne, ElectricTwo, Vihr, Boom)
};
