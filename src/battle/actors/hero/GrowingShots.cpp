/*
 * Turns the number of different abilities picked up into a factor for the size of shots, damped
 * for large volleys.
 */
#include "battle/actors/hero/GrowingShots.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "battle/actors/hero/SessionAbilityManager.h"
#include "settings/catalogue/Ability.h"

float GrowingShots::Size(std::size_t shots, std::size_t powers) const {
    std::set<std::string> taken;
    for (auto& ability : SessionAbilityManager().PickedUp()) taken.insert(ability->id);
    const float growth = step * float(taken.size()) + (AreGreat(powers) ? greatStep : 0);
    // Volleys of up to 3 shots grow fully. A growth of 0.5 gives 1.5, but with 12 shots it is
    // halved to 1.25.
    return 1 + std::min(growth, most) / std::sqrt(float(std::max<std::size_t>(shots, 3)) / 3);
}
