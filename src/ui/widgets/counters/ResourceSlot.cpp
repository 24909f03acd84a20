/*
 * Shows a variable as a number that counts towards each new value. OnFrame notices a change,
 * UpdateView queues it as a start and a target, and RunQueue plays the entries one after another
 * through AnimateSetValue. While gains fly in, lockAutoUpdate stops OnFrame from following the
 * variable, and the flight's own calls feed the same queue: BeginAnimationUpdate, then
 * AnimateUpdate for each new value, then EndAnimationUpdate.
 */
#include "ui/widgets/counters/ResourceSlot.h"

#include <cmath>

#include "engine/base/Number.h"
#include "engine/flow/Moves.h"
#include "ui/widgets/counters/AnimationPack.h"

constexpr float countSeconds = 0.3f, countPulse = 1.3f;

Image& ResourceSlot::InstantiateIcon() {
    return *icon->Owner().Copy().Find<Image>();
}

glm::vec3 ResourceSlot::GetIconPosition() {
    return icon->Owner().Position();
}

// ---- following the variable

void ResourceSlot::OnStart() {
    if (additionImageScale) additionImageStartScale = additionImageScale->Owner().Local().scale;
    if (variable && !lockAutoUpdate) currentValue = variable->Value();
    UpdateView();
}

void ResourceSlot::OnEnable() {
    // What changed while the counter was disabled is shown without counting. The first value is
    // left to OnStart.
    if (firstSetupComplete && variable && !infinite && !lockAutoUpdate) ShowAtOnce(variable->Value());
    Run(RunQueue());
}

void ResourceSlot::OnDisable() {
    // This also ends the routine that would unlock the counter, so the lock is released here. The
    // queue is cleared because an entry cut off halfway would otherwise be played again.
    EndRoutines();
    animationSequence.clear();
    lockAutoUpdate = false;
}

void ResourceSlot::OnFrame() {
    if (!variable) return;
    if (std::exchange(lastInfiniteValue, infinite) != infinite) FollowInfinite();
    if (infinite || lockAutoUpdate) return;
    // An entry leaves the queue after its animation, so an empty queue means that no count or
    // shrinking is under way and the sizes can be reset.
    if (animationSequence.empty()) ResetViewState();
    // Differences of up to 0.5 are ignored, so a step from 10 to 10.4 starts no count.
    if (std::abs(currentValue - variable->Value()) <= 0.5f) return;
    currentValue = variable->Value();
    UpdateView();
}

void ResourceSlot::FollowInfinite() {
    text->SetFontSize(infinite ? 64 : 36);
    // Writes the number over the ∞ again. If the variable has changed meanwhile, the rest of
    // OnFrame queues a count to its new value.
    if (!infinite) return UpdateView();
    // Ends a count or a flight of gains that is still running: the count would write over the ∞, and the end of the
    // flight would be ignored, so that the counter stayed locked.
    OnDisable();
    Run(RunQueue());
    text->SetValue("∞");
}

void ResourceSlot::UpdateView() {
    if (!variable || infinite) return;
    // The very first value appears at once; later ones are queued, so a change from 10 to 15
    // becomes the entry {10, 15}.
    if (!std::exchange(firstSetupComplete, true) || disableAnimation) return ShowAtOnce(currentValue);
    animationSequence.push_back({ToInt(prevValue), ToInt(currentValue)});
    prevValue = currentValue;
}

void ResourceSlot::ShowAtOnce(float value) {
    // Both values are set, so that the next count starts from the number now on show.
    prevValue = currentValue = value;
    UpdateViewValue(ToInt(value));
}

void ResourceSlot::UpdateViewValue(int value) {
    text->SetValue(std::to_string(value));
}

void ResourceSlot::ResetViewState() {
    text->Owner().SetLocalScale(glm::vec3(1));
    if (additionImageScale) additionImageScale->Owner().SetLocalScale(additionImageStartScale);
}

// ---- counting up or down

Routine ResourceSlot::RunQueue() {
    while (true) {
        co_await Until([this] { return !animationSequence.empty(); });
        co_await AnimateSetValue(animationSequence.front().start, animationSequence.front().target);
        // Removed only now, since OnFrame and Unlock take an empty queue to mean that everything
        // has been played.
        animationSequence.pop_front();
    }
}

Routine ResourceSlot::AnimateSetValue(int start, int target) {
    // During a flight the number jumps to each new value with a pulse, as a full count would lag
    // behind the arriving icons.
    if (start == target || lockAutoUpdate) {
        if (start != target) Pulse();
        UpdateViewValue(target);
        co_return;
    }
    co_await AnimationPack::CountTo(
        start, target, [this](int value) { UpdateViewValue(value); }, countSeconds);
    co_await ScaleTo(text->Owner(), 1, countSeconds);
    if (additionImageScale) co_await ScaleTo(additionImageScale->Owner(), additionImageStartScale, countSeconds);
}

void ResourceSlot::Pulse() {
    // Grows only from the resting size, so arrivals in quick succession don't start one pulse over
    // another.
    if (text->Owner().Local().scale == glm::vec3(1)) ScaleTo(text->Owner(), countPulse, countSeconds);
    if (additionImageScale && additionImageScale->Owner().Local().scale == additionImageStartScale)
        ScaleTo(additionImageScale->Owner(), additionImageStartScale * countPulse, countSeconds);
}

// ---- while new gains fly to the counter (IAnimatedCounter)

void ResourceSlot::BeginAnimationUpdate(float value) {
    if (infinite) return;
    if (unlocking) unlocking->Dispose();  // otherwise the end of the previous flight would unlock the counter
    lockAutoUpdate = true;
    ShowAtOnce(value);
}

void ResourceSlot::AnimateUpdate(float value) {
    if (infinite || !IsWorking()) return;
    prevValue = std::exchange(currentValue, value);
    UpdateView();
}

void ResourceSlot::EndAnimationUpdate() {
    if (infinite) return;
    if (!IsWorking() || !variable) {
        // A counter that isn't working can't wait for its queue, so it is unlocked directly.
        lockAutoUpdate = false;
        if (variable) ShowAtOnce(variable->Value());
        return;
    }
    unlocking = Run(Unlock());
    // Start and target become equal, so the final value is written without a count or a pulse.
    prevValue = currentValue = variable->Value();
    UpdateView();
}

Routine ResourceSlot::Unlock() {
    while (!animationSequence.empty()) co_await NextFrame();
    // Unlocking sooner would make the entries still queued count up instead of jumping to their
    // values.
    lockAutoUpdate = false;
}
