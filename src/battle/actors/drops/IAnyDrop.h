#pragma once

class Object;

/// Something that lies in the arena until the hero takes it.
class IAnyDrop {
public:
    virtual ~IAnyDrop() = default;
    virtual Object& GetTransform() = 0;
    virtual bool IsExecuted() const = 0;  ///< he has taken it
    virtual bool IsAnimateDropComplete() const = 0;
    virtual bool ShouldBePickedOnSectionClean() const = 0;  ///< it flies to him then
    virtual void BeforeAutoPickup() = 0;
};
