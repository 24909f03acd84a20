#pragma once

#include <glm/vec3.hpp>

class Object;

/// Something that lies in the arena until the hero takes it.
class IAnyDrop {
public:
    virtual ~IAnyDrop() = default;
    virtual Object* GetTransform() = 0;                     ///< nullptr: it never lay anywhere
    virtual bool IsExecuted() const = 0;                    ///< he has taken it
    virtual bool ShouldBePickedOnSectionClean() const = 0;  ///< it flies to him then
    virtual void BeforeAutoPickup() {}
    virtual void BeforeDrop() {}  ///< the section in which the map placed it has come alive
    virtual bool IsAnimateDropComplete() const = 0;
    /// It jumps out there.
    virtual void Drop(glm::vec3 position) = 0;
};
