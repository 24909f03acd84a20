#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// Something that slides, rolls or runs about in its `room`, the part of the section that is free for it.
class MovesInRoom : public SteeredByHero {
protected:
    /// The nearest place in its room. The larger its object is scaled, the sooner it touches the edge.
    glm::vec3 KeptInRoom(glm::vec3 place) const;
    /// Brings `place` back into the room, and turns `velocity` away from the edges that were crossed. Returns whether
    /// there were any.
    bool Rebound(glm::vec3& place, glm::vec3& velocity) const;

    glm::vec2 room{4, 8};  // how far it can move from its parent's place, to the side and along the section
    float reach = 2;       // from its middle to whom it touches

public:
    FIELDS_WITH_BASE(MovesInRoom, SteeredByHero, room, reach)
};
