/*
 * Keeps a place within the room round the parent's position, and turns a velocity back at its
 * edges.
 */
#include "battle/level/steered/MovesInRoom.h"

#include "engine/world/Object.h"

glm::vec3 MovesInRoom::KeptInRoom(glm::vec3 place) const {
    // At scale 1.5 and a reach of 2, the room gets narrower by 1 on each side.
    const float grown = reach * (Owner().Local().scale.x - 1);
    const glm::vec3 middle = Flat(Owner().Parent()->Position());
    const glm::vec3 edge = glm::max(glm::vec3(room.x - grown, 0, room.y - grown), 0.f);
    return glm::clamp(place, middle - edge, middle + edge);
}

bool MovesInRoom::Rebound(glm::vec3& place, glm::vec3& velocity) const {
    const glm::vec3 back = KeptInRoom(place) - place;
    // The sign comes from the way back, so a velocity that already points inwards isn't turned
    // again.
    for (int axis : {0, 2})
        if (back[axis] != 0) velocity[axis] = std::copysign(velocity[axis], back[axis]);
    place += back;
    return back != glm::vec3(0);
}
