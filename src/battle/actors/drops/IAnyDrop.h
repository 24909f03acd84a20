#pragma once

#include <glm/vec3.hpp>

class Object;

/// Something that the hero finds in a battle.
class IAnyDrop {
public:
    virtual ~IAnyDrop() = default;
    virtual Object* GetTransform() = 0;               ///< nullptr for a drop that never lay on the floor
    virtual bool IsExecuted() const = 0;              ///< whether the hero has taken it
    virtual bool IsTouched() const { return false; }  ///< whether it flies to the hero, or has reached him
    /// Whether it flies to the hero when all enemies of the section are dead.
    virtual bool ShouldBePickedOnSectionClean() const = 0;
    virtual void BeforeAutoPickup() {}
    virtual void BeforeDrop() {}  ///< called when the hero enters the section where the map placed the drop
    virtual bool IsAnimateDropComplete() const = 0;
    /// Lets the drop jump out of the floor at `position`.
    virtual void Drop(glm::vec3 position) = 0;
};
