#include "engine/physics/CharacterController.h"

#include "engine/Engine.h"
#include "engine/physics/Physics.h"

void CharacterController::Move(glm::vec3 way) {
    if (!IsWorking()) return;
    glm::vec3 gone = Slide(*this, way);
    if (cornerReach == glm::vec3(0)) return;
    if (glm::vec3 aside = WayRoundCorner(Flat(way), Flat(gone)); aside != glm::vec3(0)) Slide(*this, aside);
}

/// Returns the sideways step around a corner, at most as long as the blocked rest of `way`. Returns zero unless a wall
/// has stopped the character and there is a free way past it.
glm::vec3 CharacterController::WayRoundCorner(glm::vec3 way, glm::vec3 gone) const {
    constexpr float clear = 0.5f, between = 0.1f;  // free distance needed; distance between tried positions
    float length = glm::length(way), left = length - glm::length(gone);
    if (glm::dot(way, gone) > length * length / 2 || left <= 0) return {};
    auto& physics = Engine::Physics();
    const ::Shape here = Shape();
    auto wall = physics.InTheWay(*this, here, way);
    if (!wall || wall->collider->CarriedBy()) return {};
    glm::vec3 ahead = -Normalized(Flat(wall->normal)), along{ahead.z, 0, -ahead.x};
    if (glm::dot(along, way) < 0) along = -along;

    auto freeAlong = [&](glm::vec3 side) {
        glm::vec3 farthest = side * glm::length(side * cornerReach);
        auto hit = physics.InTheWay(*this, here, farthest);
        return hit ? hit->distance : glm::length(farthest);
    };
    bool steersAside = glm::dot(along, way) > length / 4;  // if so, only this side is tried
    float one = freeAlong(along), other = steersAside ? 0 : freeAlong(-along);
    for (float next = between; next < std::max(one, other) + between; next += between)
        for (auto [side, free] : {std::pair(along, one), std::pair(-along, other)}) {
            if (next >= free + between) continue;
            float far = std::min(next, free);  // the last position is the farthest, however long that step is
            ::Shape there = here;
            there.centre += side * far;
            if (!physics.InTheWay(*this, there, ahead * clear)) return side * std::min(far, left);
        }
    return {};
}
