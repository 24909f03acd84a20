#pragma once

#include <vector>

#include "engine/data/Forms.h"

/// One shot that an ability fires, or one enemy that it summons.
struct Emission {
    /// The initial direction, to which `rotation` is added.
    enum class RotationSource { Owner, TargetDirection, LookOnDirection, AttackSpawn, Absolute };

    bool useDelay = true;  ///< false: the shot is fired at once, and `delay` is ignored
    float delay = 0;       ///< in seconds, from the start of the ability
    RotationSource rotationSource = RotationSource::Owner;
    glm::vec3 rotation{0};  ///< in degrees
    glm::vec3 vector{0};    ///< offset from where the owner's abilities start, rotated together with the shot

    bool IsDue(float seconds) const { return !useDelay || delay <= seconds; }
    FIELDS(Emission, useDelay, delay, rotationSource, rotation, vector)
};
NAMES(Emission::RotationSource, Owner, TargetDirection, LookOnDirection, AttackSpawn, Absolute)

/// What happens when an ability's owner dies before all shots are fired. StopEmission: no more are fired. Destroy: the
/// flying ones end, too.
enum class OwnerDieAction { Nothing, StopEmission, Destroy };
NAMES(OwnerDieAction, Nothing, StopEmission, Destroy)

/// Returns the emissions `rounds` times, with `delay` seconds between the rounds. From the second round on, all
/// emissions of a round are fired at once: their own delays are ignored.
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
