#pragma once

#include <functional>

#include "battle/actors/drops/IAnyDrop.h"
#include "engine/world/Object.h"

class AbilityDropAnimation;

/// What all drops on the floor share: the hero walks into one, it flies into him, and it is gone. Beside it on its
/// object stand a trigger and an AbilityDropAnimation.
class FloorDrop : public Component, public IAnyDrop {
public:
    Object* GetTransform() override { return &Owner(); }
    bool IsExecuted() const override { return executed; }
    bool ShouldBePickedOnSectionClean() const override { return true; }
    bool IsAnimateDropComplete() const override;
    void Drop(glm::vec3 position) override;
    /// Shows what it is.
    virtual void SetupView() = 0;

    void OnTriggerEnter(Object&) override;

protected:
    virtual void OnTouch(Object& hero) = 0;
    /// Only the first call counts. `onVisualEnd` comes right after the touch, `onEnd` when it has arrived.
    void DisableAndStartPickup(std::function<void()> onEnd, std::function<void()> onVisualEnd);
    AbilityDropAnimation& Anim() const;

private:
    bool executed = false, pickupStarted = false;
};
