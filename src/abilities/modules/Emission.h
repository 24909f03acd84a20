#pragma once

#include <vector>

#include "engine/data/Forms.h"

/// One shot of a volley, or one of those who are called.
struct Emission {
    /// Which way "ahead" is, before `rotation` turns it.
    enum class RotationSource { Owner, TargetDirection, LookOnDirection, AttackSpawn, Absolute };

    bool useDelay = true;  ///< false: at once, whatever `delay` says
    float delay = 0;       ///< seconds after the run began
    RotationSource rotationSource = RotationSource::Owner;
    glm::vec3 rotation{0};  ///< degrees
    glm::vec3 vector{0};    ///< from where abilities begin, turned like the shot

    bool IsDue(float seconds) const { return !useDelay || delay <= seconds; }
    FIELDS(Emission, useDelay, delay, rotationSource, rotation, vector)
};
NAMES(Emission::RotationSource, Owner, TargetDirection, LookOnDirection, AttackSpawn, Absolute)

/// What becomes of shots when the one who fired them dies.
enum class OwnerDieAction { Nothing, StopEmission, Destroy };
NAMES(OwnerDieAction, Nothing, StopEmission, Destroy)

/// The list for so many rounds. All of a later round come at once, whatever their own delay.
inline std::vector<Emission> Repeated(const std::vector<Emission>& emissions, int rounds, float delay) {
    auto all = emissions;
    for (int round = 1; round < rounds; ++round)
        for (auto emission : emissions) {
            emission.useDelay = true;
            emission.delay = delay * float(round);
            all.push_back(emission);
        }
    return all;
}
