/*
 * Keeps circles by id, so that callers can fill, move and remove them without holding the objects.
 * Ids that are unknown or whose circle has been destroyed are ignored.
 */
#include "abilities/effects/CircleOnTerrainController.h"

#include <algorithm>

#include "abilities/IAbilityEnemy.h"
#include "abilities/effects/FilledCircle.h"

// Even a circle that has just begun shows a small disc: a fill of 0.04 is raised to 0.1.
constexpr float leastFill = 0.1f;

int CircleOnTerrainController::AddCircle(glm::vec3 position, float radius, bool inside, IAbilityEnemy* striker) {
    auto* circle = prefCircle->Copy(&Owner()).Find<FilledCircle>();
    circle->center = position;
    circle->radius = radius * 1.1f;
    circle->inside = inside;
    circle->striker = striker;
    circle->fill = leastFill;
    // Ids start at 1, so 0 is never the id of a circle.
    circles[++counter] = circle;
    return counter;
}

FilledCircle* CircleOnTerrainController::Find(int id) const {
    auto found = circles.find(id);
    return found == circles.end() ? nullptr : found->second.Get();
}

void CircleOnTerrainController::SetFill(int id, float value) {
    if (auto* circle = Find(id)) circle->fill = std::max(leastFill, value);
}

void CircleOnTerrainController::SetCenter(int id, glm::vec3 position) {
    if (auto* circle = Find(id)) circle->center = position;
}

void CircleOnTerrainController::RemoveCircle(int id) {
    if (auto* circle = Find(id)) circle->Owner().Destroy();
    circles.erase(id);
}
