#pragma once

#include <glm/glm.hpp>

class Collider;
class Object;

/// A character or rigid body. All colliders on its object and on the object's children move with it.
class Mover {
public:
    virtual ~Mover() = default;
    virtual Object& Body() const = 0;
    /// Whether solid colliders can stop this mover. Two solid colliders only report a collision if one of them belongs
    /// to such a mover.
    virtual bool IsStopped() const = 0;
    /// Called when a wall or floor nearby has changed, since the mover may have been standing on it or leaning against
    /// it.
    virtual void Wake() {}

    bool IsGrounded() const { return grounded; }

protected:
    /// Moves the object until something stops its collider, then along the surface of the obstacle. Returns how far it
    /// got.
    glm::vec3 Slide(const Collider&, glm::vec3 way);

private:
    bool grounded = false;
};
