#include "core/tools/PhysicsCommon.h"

#include "engine/physics/Physics.h"

glm::vec3 PhysicsCommon::FindParabolaVelocity(const Object& object, glm::vec3 target, float speed) {
    const float flatness = glm::clamp((speed - 1) / (35 - 1), 0.f, 1.f);
    const float distance = glm::distance(object.Position(), target), height = target.y - object.Position().y;
    float a = std::tan(glm::radians(85 * (1 - flatness)));
    if (height >= distance * a) a = height / distance + 1;  // the target is so high that it needs a steeper curve
    const float v = std::sqrt(distance * distance * Physics::gravity.y / (2 * (height - distance * a)));
    return object.Rotation() * glm::vec3(0, a * v, v);
}
