#include "battle/actors/hero/GrowingShots.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "battle/actors/hero/SessionAbilityManager.h"
#include "settings/catalogue/Ability.h"

float GrowingShots::Size(std::size_t shots) const {
    std::set<std::string> taken;
    for (auto& ability : SessionAbilityManager().PickedUp()) taken.insert(ability->id);
    return 1 + step * float(std::min(int(taken.size()), most)) / std::sqrt(float(std::max<std::size_t>(shots, 3)) / 3);
}
