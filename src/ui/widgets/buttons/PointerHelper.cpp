/*
 * Drives the pointer from the wheel's speed, which is asked anew in each frame. CheckDrilling
 * turns the speed into a phase and either keeps the rattle and sparks going or brings the pointer
 * to rest. Taps on the centre run apart from this, with their own tween and scheduled shine.
 */
#include "ui/widgets/buttons/PointerHelper.h"

#include "core/device/Haptic.h"
#include "core/time/Scheduler.h"
#include "engine/flow/Moves.h"
#include "engine/flow/Wobble.h"

void PointerHelper::OnStart() {
    if (pointerCenter) disposables += pointerCenter->onClick.Subscribe([this] { ShineAtTap(); });
}

int PointerHelper::CurrentPhase() const {
    float speed = wheelSpeed ? wheelSpeed() : 0;
    return speed > 2 ? 0 : speed > 0.7f ? 1 : speed > 0.2f ? 2 : speed > 0.1f ? 3 : 4;
}

void PointerHelper::CheckDrilling() {
    bool isFast = IsDrilling();
    if (!isFast)
        Settle();
    else if (canDrill && !drilling.IsRunning())
        Rattle();
    // Sparks don't depend on canDrill. They start when the wheel becomes fast, and again if the
    // effect has ended by itself meanwhile.
    bool wasFast = std::exchange(sparks, isFast);
    if (isFast && (!wasFast || !sparksFX->IsPlaying())) sparksFX->Play();
    if (!isFast && sparksFX->IsPlaying()) sparksFX->Stop();
}

void PointerHelper::Rattle() {
    auto& rectangle = Rectangle::On(Owner());
    // One round lasts 0.2 seconds: two turns of 0.1 each, with the shake beside them from the
    // start. CheckDrilling starts the next round once this one has ended.
    drilling = Sequence(*this)
                   .Append(TurnLocalTo(Owner(), FromAngles(drillingEnd), 0.1f).Ease(Ease::InCirc))
                   .Append(TurnLocalTo(Owner(), FromAngles(-drillingEnd), 0.1f).Ease(Ease::InCirc))
                   .Insert(0, TweenTo(rectangle, rectangle.motion.move, glm::vec2(0), 0.2f)
                                  .Beside(ShakeBy(glm::vec2(10), 0.2f, 500)));
}

void PointerHelper::Settle() {
    if (!Handle(drilling)) return;
    const glm::quat upright{1, 0, 0, 0};
    // The round may be cut off in the middle of a turn or shake, so the offset is cleared and any
    // tilt left is turned back.
    drilling.Kill();
    Rectangle::On(Owner()).motion.move = glm::vec2(0);
    if (std::abs(Owner().Local().rotation.z) > 1e-4f) TurnLocalTo(Owner(), upright, 0.2f);
}

/// A tap on the wheel's centre only makes the device vibrate and the centre shine. If the device can't vibrate, nothing
/// happens.
void PointerHelper::ShineAtTap() {
    if (!Haptic::HapticSupported()) return;
    Haptic::Hap(HapticTypes::Selection);
    if (pointerShine->IsPlaying()) return;
    // Drops the shine planned by an earlier tap, so quick taps lead to one shine, a second after
    // the last.
    easterEggScheduled.Dispose();
    punch.Complete();
    pointerShine->Owner().SetLocalScale(glm::vec3(1));
    auto shine = [shining = pointerShine] {
        if (shining) shining->Play();
    };
    easterEggScheduled += Scheduler::AfterGameTime(shine, 1);
    punch = PunchScale(pointerShine->Owner(), glm::vec3(0.05f), 0.4f).Ease(Ease::InOutCirc);
}
