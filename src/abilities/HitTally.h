#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class AbilityContext;
class IAbilityEnemy;

/// Counts how many enemies one great thing hits, such as a bursting crystal, and celebrates when they are many: with a
/// text over them that grows, with a sound, and at last the ground shakes. A hit only counts if it kills, or takes at
/// least half of the full health. Whoever is hit long after the others begins a new count.
class HitTally {
public:
    /// Returns the context for the ability of a great thing: the tally counts whom it hits, and the level decides how
    /// strong it is.
    static AbilityContext ForGreatThing(const AbilityContext&, std::shared_ptr<HitTally>);

    void Add(const IAbilityEnemy& struck);

private:
    std::vector<std::int64_t> all;  // the ids of their objects
    double latest = 0;              // time of the battle at which the last of them was hit
};
