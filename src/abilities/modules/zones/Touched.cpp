/*
 * Touch records the object's id with age 0 and ignores ids already present, while Age removes
 * those whose cooldown is over. With a rate of 2, an object can be hit again after 0.5 seconds.
 */
#include "abilities/modules/zones/Touched.h"

#include "engine/world/Object.h"

void Touched::Touch(const CollisionSupport& module, const AbilityExecution& run, Object& object, float height) {
    if (!run.Owner || &object == &run.Owner->Self() || !ages.emplace(object.Id(), 0).second) return;
    auto* target = object.Find<IAbilityEnemy>();
    glm::vec3 place = object.Position();
    module.DoCollision(run, target, {place.x, height, place.z}, place - run.Owner->Position());
    if (target && run.Owner->IsTarget(object)) module.DoDamage(run, *target);
}

void Touched::Age(float seconds, float ratePerTarget) {
    for (auto& [id, age] : ages) age += seconds;
    if (ratePerTarget > 0) std::erase_if(ages, [&](auto& one) { return one.second >= 1 / ratePerTarget; });
}
