#pragma once

#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Object.h"

struct AbilityPickedUpEventData;

/// The hero sparkles when he takes an ability, unless it brings an effect of its own.
class PickupFX : public Component {
public:
    void Play(const AbilityPickedUpEventData&);
    void OnStart() override;

private:
    std::vector<Ref<ParticleView>> m_particleSystems;

public:
    FIELDS(PickupFX, m_particleSystems)
};
