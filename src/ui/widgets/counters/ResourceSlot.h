#pragma once

#include <deque>
#include <memory>

#include "core/variables/FloatVariable.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/widgets/counters/IAnimatedCounter.h"

/// The number beside a coin or gem icon. It counts up or down to what the player has now, one change after another.
class ResourceSlot : public Component, public IAnimatedCounter {
public:
    std::shared_ptr<FloatVariable> variable;
    bool disableAnimation = false;
    bool infinite = false;  ///< shows the sign ∞ in place of the number

    FloatVariable* GetSource() override { return variable.get(); }
    Image& InstantiateIcon() override;
    glm::vec3 GetIconPosition() override;
    void BeginAnimationUpdate(float value) override;
    void AnimateUpdate(float value) override;
    void EndAnimationUpdate() override;

    void OnStart() override;
    void OnFrame() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual void ResetViewState();
    virtual void UpdateViewValue(int value);
    virtual Routine AnimateSetValue(int start, int target);
    void UpdateView();

    Ref<Image> icon;
    Ref<Text> text;
    // True while gains fly to the counter, which then doesn't follow `variable`: that already contains them.
    bool lockAutoUpdate = false;

private:
    void FollowInfinite();
    void ShowAtOnce(float value);
    void Pulse();
    Routine RunQueue();
    Routine Unlock();

    struct Count {
        int start, target;
    };
    Ref<Image> additionImageScale;  // an image that grows and shrinks together with the number
    glm::vec3 additionImageStartScale{1};
    float currentValue = 0, prevValue = 0;
    bool firstSetupComplete = false, lastInfiniteValue = false;
    std::deque<Count> animationSequence;  // the counts that are still to be shown; the first is running
    RoutineHandle unlocking;

public:
    FIELDS(ResourceSlot, variable, icon, text, additionImageScale, disableAnimation, infinite)
};
