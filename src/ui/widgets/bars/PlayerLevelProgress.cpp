/*
 * Sets the bar at once, or queues a tween for it.
 */
#include "ui/widgets/bars/PlayerLevelProgress.h"

void PlayerLevelProgress::SetCurrentValue(float value, bool animate) {
    animate ? AnimateTo(value) : progressSlider->SetValue(value);
}

void PlayerLevelProgress::Queue(float value, float seconds) {
    auto& slider = *progressSlider;
    auto tween = TweenTo(
        slider, [&slider] { return slider.Value(); }, [&slider](float now) { slider.SetValue(now); }, value, seconds);
    // Paused, because the sequencer starts it when its turn comes.
    turboSeq.Append(tween.BoundTo(*this).Pause());
}
