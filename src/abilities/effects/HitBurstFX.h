#pragma once

#include "abilities/effects/RadiusSupportedFX.h"

class Combat;

/// For bursts that come with each hit of the hero's shots, such as that of BlastTips. Together they would hide the
/// enemy and what he is about to do. So each kind is shown over the same enemy only after a pause, and over a boss it
/// is pale.
class HitBurstFX : public RadiusParticleSystemFX {
public:
    void Activate() override;

private:
    /// Also notes that the burst is shown over him now.
    bool MayCover(const Combat& enemy) const;

    float pause = 1.5f;  // seconds from one burst over an enemy to the next of its kind

public:
    FIELDS_WITH_BASE(HitBurstFX, RadiusParticleSystemFX, pause)
};
