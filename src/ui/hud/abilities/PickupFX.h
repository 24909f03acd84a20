#pragma once

#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Object.h"

struct AbilityPickedUpEventData;

/// Plays particles on the hero when an ability is picked up, unless the ability has an effect of its own.
class PickupFX : public Component {
public:
    void Play(const AbilityPickedUpEventData&);
    void OnStart() override;

private:
    std::vector<Ref<ParticleView>> m_particleSystems;

public:
    FIELDS(PickupFX, m_particleSystems)
};
