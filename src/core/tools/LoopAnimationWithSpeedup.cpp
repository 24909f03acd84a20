#include "core/tools/LoopAnimationWithSpeedup.h"

#include "engine/animation/Animator.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"

void LoopAnimationWithSpeedup::Animate() {
    if (spinning) spinning->Dispose();
    spinning = Run(Spin());
}

Routine LoopAnimationWithSpeedup::Spin() {
    auto* animator = Owner().Find<Animator>();
    if (!animator || speed.empty()) throw Error("it needs an Animator and at least one speed");
    animator->playbackSpeed = speed[0];
    for (std::size_t i = 1; i < speed.size(); ++i) {
        const char* turn = i + 1 < speed.size() ? "AbilityDropWheel" : "AbilityDropWheelFinal";
        float from = animator->playbackSpeed;
        animator->Trigger(turn);
        while (animator->Flag(turn)) co_await EndOfFrame();
        while (animator->State() == turn && animator->StateTime() < 1) {
            animator->playbackSpeed = glm::mix(from, speed[i], animator->StateTime());
            co_await EndOfFrame();
        }
    }
}
