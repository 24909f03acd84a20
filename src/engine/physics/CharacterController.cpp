#include "engine/physics/CharacterController.h"

#include "engine/Engine.h"
#include "engine/physics/Physics.h"

void CharacterController::Move(glm::vec3 way) {
    if (!IsWorking()) return;
    glm::vec3 gone = Slide(*this, way);
    if (cornerReach == glm::vec3(0)) return;
    if (glm::vec3 aside = WayRoundCorner(Flat(way), Flat(gone)); aside != glm::vec3(0)) Slide(*this, aside);
}

/// Nothing unless he is stopped and some place beside him lets him on. He goes there as fast as he would have walked.
glm::vec3 CharacterController::WayRoundCorner(glm::vec3 way, glm::vec3 gone) const {
    constexpr float clear = 0.5f;  // so far ahead it must be free
    constexpr int places = 8;
    float length = glm::length(way), left = length - glm::length(gone);
    if (glm::dot(way, gone) > length * length / 2 || left <= 0) return {};
    auto& physics = Engine::Physics();
    ::Shape here = Shape();
    glm::vec3 ahead = way / length;
    auto wall = physics.InTheWay(*this, here, ahead * clear);
    if (!wall || wall->collider->CarriedBy()) return {};
    glm::vec3 along = Normalized(glm::vec3(wall->normal.z, 0, -wall->normal.x));
    if (glm::dot(along, way) < 0) along = -along;
    bool steersAside = glm::dot(along, ahead) > 0.25f;  // then he doesn't want to the other side
    for (int i = 1; i <= places; ++i)
        for (glm::vec3 side : {along, -along}) {
            if (side != along && steersAside) continue;
            glm::vec3 aside = side * glm::length(side * cornerReach) * (float(i) / places);
            if (physics.InTheWay(*this, here, aside)) continue;
            ::Shape there = here;
            there.centre += aside;
            if (physics.InTheWay(*this, there, ahead * clear)) continue;
            return glm::length(aside) > left ? side * left : aside;
        }
    return {};
}
