#pragma once

#include <vector>

#include "engine/data/Forms.h"

/// One shot of a volley, or one enemy that an ability calls.
struct Emission {
    /// The direction that counts as "ahead", to which `rotation` is added.
    enum class RotationSource { Owner, TargetDirection, LookOnDirection, AttackSpawn, Absolute };

    bool useDelay = true;  ///< false: fired at once, without `delay`
    float delay = 0;       ///< seconds after the start of the run
    RotationSource rotationSource = RotationSource::Owner;
    glm::vec3 rotation{0};  ///< degrees
    glm::vec3 vector{0};    ///< offset from the owner's start point for abilities, turned with the shot

    bool IsDue(float seconds) const { return !useDelay || delay <= seconds; }
    FIELDS(Emission, useDelay, delay, rotationSource, rotation, vector)
};
NAMES(Emission::RotationSource, Owner, TargetDirection, LookOnDirection, AttackSpawn, Absolute)

/// What happens to an ability's shots when their owner dies.
enum class OwnerDieAction { Nothing, StopEmission, Destroy };
NAMES(OwnerDieAction, Nothing, StopEmission, Destroy)

/// Repeats the list. In later rounds all are fired at once, after `delay` for each round, without their own delay.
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
