#pragma once

#include <glm/vec3.hpp>

class Object;

/// Something that lies in the arena until the hero takes it.
class IAnyDrop {
public:
    virtual ~IAnyDrop() = default;
    virtual Object* GetTransform() = 0;                     ///< nullptr: it never lay on the floor
    virtual bool IsExecuted() const = 0;                    ///< the hero has taken it
    virtual bool ShouldBePickedOnSectionClean() const = 0;  ///< whether it then flies to the hero
    virtual void BeforeAutoPickup() {}
    virtual void BeforeDrop() {}  ///< called when the section where the map placed it is active
    virtual bool IsAnimateDropComplete() const = 0;
    /// Lets it jump out at this place.
    virtual void Drop(glm::vec3 position) = 0;
};
