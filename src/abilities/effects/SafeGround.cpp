/*
 * Keeps a list, one per engine, of the safe circles that are enabled now; OnEnable and OnDisable
 * maintain it, and the static queries read it.
 */
#include "abilities/effects/SafeGround.h"

#include <algorithm>
#include <limits>
#include <vector>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/text/Terms.h"
#include "engine/world/Object.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

static std::vector<SafeGround*>& AllSafe() {
    return EngineLocal<std::vector<SafeGround*>>();
}

float SafeGround::DistanceFrom(glm::vec3 place) {
    float least = std::numeric_limits<float>::max();
    for (auto* safe : AllSafe())
        least = std::min(least, glm::length(Flat(place - safe->Owner().Position())) - safe->radius);
    // Inside a circle the difference is negative and becomes 0: with radius 3, a place 5 from the
    // centre gives 2, one at 1 gives 0.
    return AllSafe().empty() ? 0 : std::max(least, 0.f);
}

bool SafeGround::IsAnyShown() {
    return !AllSafe().empty();
}

void SafeGround::OnEnable() {
    AllSafe().push_back(this);
    auto banner = Runtime::OnBattle().ActiveAbilityExecutor;
    if (banner && !term.empty()) banner->Warn(Engine::Terms().FindOrSame(term));
}

void SafeGround::OnDisable() {
    std::erase(AllSafe(), this);
}
