/*
 * Starts tweens, configures them through chained setters and advances them once a frame. The
 * constructor adds the shared state to the engine's Tweens, which is why a change goes on after
 * its handle is dropped. RunFrame() hands each state that no sequence drives to Step(), which
 * moves it with GoTo(), and then removes the entries that are over or have joined a sequence.
 */
#include "engine/flow/Tween.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/world/Object.h"

Tween::Tween(const Destroyable& target, std::shared_ptr<TweenState> made, float seconds) : state(std::move(made)) {
    // The target is also the companion until BoundTo() replaces it, since IsGone() needs both to
    // exist.
    state->target = state->companion = &target;
    state->seconds = seconds;
    state->since = Engine::Time().Frame();
    Engine::Tweens().running.push_back(state);
}

Tween& Tween::Ease(::Ease ease) {
    state->ease = ease;
    return *this;
}
Tween& Tween::Ease(std::function<float(float)> curve) {
    state->curve = std::move(curve);
    return *this;
}
Tween& Tween::Delay(float seconds) {
    state->delay = seconds;
    return *this;
}
Tween& Tween::Loop(int times) {
    state->loops = times;
    return *this;
}
Tween& Tween::Yoyo(int times) {
    state->yoyo = true;
    return Loop(times);
}
Tween& Tween::InGameTime() {
    state->gameTime = true;
    return *this;
}
Tween& Tween::BoundTo(const Destroyable& companion) {
    state->companion = &companion;
    return *this;
}
Tween& Tween::OnUpdate(std::function<void()> call) {
    state->updated.Subscribe(std::move(call));
    return *this;
}
Tween& Tween::OnComplete(std::function<void()> call) {
    state->completed.Subscribe(std::move(call));
    return *this;
}
Tween& Tween::OnEnd(std::function<void()> call) {
    state->ended.Subscribe(std::move(call));
    return *this;
}

Tween& Tween::Pause() {
    if (state) state->paused = true;
    return *this;
}
Tween& Tween::Play() {
    // Only a paused tween gets a new `since`. Otherwise, calling Play() on a running tween would
    // cost it the time of this frame.
    if (state && std::exchange(state->paused, false)) state->since = Engine::Time().Frame();
    return *this;
}
void Tween::Kill() {
    if (state) state->End();
}
void Tween::Complete() {
    if (state) state->Complete();
}

static std::string OwnerName(const Destroyable* target) {
    if (auto* owner = dynamic_cast<const RoutineOwner*>(target)) return "a tween of " + owner->Describe();
    if (auto* object = dynamic_cast<const Object*>(target)) return "a tween of " + object->Path();
    return "a tween";
}

void Tweens::Step(TweenState& tween) {
    if (tween.paused || tween.IsGone()) return;
    // In the frame of its creation or resumption, a tween is updated with its old time, so it
    // doesn't jump ahead.
    double passed = tween.since == time.Frame() ? 0 : tween.gameTime ? time.Delta() : time.RealDelta();
    try {
        tween.GoTo(tween.now + passed);
        if (tween.reached) tween.End();
    } catch (...) {
        Log::Caught(OwnerName(tween.target.Get()));
        tween.End();
    }
}

void Tweens::RunFrame() {
    bool someOver = false;
    // Callbacks may start tweens, which can reallocate `running`. So the loop uses an index and a
    // copied pointer, and the fixed count leaves new tweens for the next frame.
    for (std::size_t i = 0, count = running.size(); i < count; ++i) {
        auto tween = running[i];
        if (!tween->inSequence) {
            Step(*tween);
            // If the target or companion was destroyed, End() skips OnEnd but still wakes the
            // routines that await the tween.
            if (tween->IsGone()) tween->End();
        }
        someOver |= tween->over || tween->inSequence;
    }
    if (someOver) std::erase_if(running, [](auto& tween) { return tween->over || tween->inSequence; });
}

std::vector<std::shared_ptr<TweenState>> Tweens::Of(const Destroyable& target) const {
    std::vector<std::shared_ptr<TweenState>> found;
    for (auto& tween : running)
        if (!tween->inSequence && tween->target == &target) found.push_back(tween);
    return found;
}

void Tweens::Kill(const Destroyable& target) {
    // Of() returns a separate list, so callbacks of End() can start tweens without disturbing this
    // loop.
    for (auto& tween : Of(target)) tween->End();
}

void Tweens::Complete(const Destroyable& target) {
    for (auto& tween : Of(target)) tween->Complete();
}
