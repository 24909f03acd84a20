#pragma once

#include <glm/glm.hpp>

class Collider;
class Object;

/// A character or rigid body: it moves through the world with all colliders on and below its object.
class Mover {
public:
    virtual ~Mover() = default;
    virtual Object& Body() const = 0;
    /// Whether solid things stop it; it then reports collisions, too.
    virtual bool IsStopped() const = 0;
    /// Called when something that it may have stood on or leant against has changed.
    virtual void Wake() {}

    bool IsGrounded() const { return grounded; }

protected:
    /// Moves the object as far as its collider gets, along whatever is in the way, and returns how far that was.
    glm::vec3 Slide(const Collider&, glm::vec3 way);

private:
    bool grounded = false;
};
