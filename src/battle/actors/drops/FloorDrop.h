#pragma once

#include <functional>

#include "battle/actors/drops/IAnyDrop.h"
#include "engine/world/Object.h"

class AbilityDropAnimation;

/// The base of all drops on the floor: when the hero walks into one, it flies to him and is gone. Its object also needs
/// a trigger and an AbilityDropAnimation.
class FloorDrop : public Component, public IAnyDrop {
public:
    Object* GetTransform() override { return &Owner(); }
    bool IsExecuted() const override { return executed; }
    bool ShouldBePickedOnSectionClean() const override { return true; }
    bool IsAnimateDropComplete() const override;
    void Drop(glm::vec3 position) override;
    /// Gives the AbilityDropAnimation the icon of what was dropped.
    virtual void SetupView() = 0;

    void OnTriggerEnter(Object&) override;

protected:
    virtual void OnTouch(Object& hero) = 0;
    /// Only the first call counts. `onVisualEnd` is called right after the touch, `onEnd` when the drop has reached the
    /// hero.
    void DisableAndStartPickup(std::function<void()> onEnd, std::function<void()> onVisualEnd);
    AbilityDropAnimation& Anim() const;

private:
    bool executed = false, pickupStarted = false;
};
