#pragma once

#include <functional>
#include <string>

#include "battle/actors/drops/IAnyDrop.h"
#include "engine/world/Object.h"

class AbilityDropAnimation;

/// The base of all drops on the floor. When the hero touches a drop, it flies to him and is destroyed. Its object
/// also needs a trigger collider and an AbilityDropAnimation.
class FloorDrop : public Component, public IAnyDrop {
public:
    std::string rule;  ///< the name of the LevelSectionDrop that it comes from; empty if it comes from none

    Object* GetTransform() override { return &Owner(); }
    bool IsExecuted() const override { return executed; }
    bool IsTouched() const override { return pickupStarted; }
    bool ShouldBePickedOnSectionClean() const override { return true; }
    bool IsAnimateDropComplete() const override;
    /// Places the drop at the nearest position where the hero can take it unharmed.
    void Drop(glm::vec3 position) override;
    /// Tells the AbilityDropAnimation which icon this drop has.
    virtual void SetupView() = 0;

    void OnTriggerEnter(Object&) override;

protected:
    virtual void OnTouch(Object& hero) = 0;
    /// Only the first call has an effect. `onVisualEnd` is called right after the hero's touch, `onEnd`
    /// when the drop has reached him.
    void DisableAndStartPickup(std::function<void()> onEnd, std::function<void()> onVisualEnd);
    AbilityDropAnimation& Anim() const;

private:
    bool executed = false, pickupStarted = false;
};
