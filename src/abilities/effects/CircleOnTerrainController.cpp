#include "abilities/effects/CircleOnTerrainController.h"

#include <algorithm>

#include "abilities/IAbilityEnemy.h"
#include "abilities/effects/FilledCircle.h"

constexpr float leastFill = 0.1f;
// An attack also hurts a hero who stands outside of its radius and only touches it with his body. So the circle that
// warns him is larger by the radius of his body.
constexpr float radiusOfHero = 0.42f;

int CircleOnTerrainController::AddCircle(glm::vec3 position, float radius, bool inside, IAbilityEnemy* striker) {
    auto* circle = prefCircle->Copy(&Owner()).Find<FilledCircle>();
    circle->center = position;
    circle->radius = std::max(radius * 1.1f, radius + radiusOfHero);
    circle->inside = inside;
    circle->striker = striker;
    circle->fill = leastFill;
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
